#pragma once
#include <fstream>

#include "game/shell/players/BaseStatistics.h"

// Adds a line to "statistics.xml" whenever the game or a level starts or ends.
class Statistics : public BaseStatistics {
public:
    explicit Statistics(const std::string& folder);
    ~Statistics() override;

    void LevelStart(const std::string& scene) override;
    void LevelEnd(const LevelResult& level) override;
    virtual bool IsLevelScene() const;

private:
    std::ofstream file;
    std::string scene;
};
