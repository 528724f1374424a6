#pragma once

// Is notified when two pieces have glided to each other's places. They stay lifted until it calls Finish.
class GridSwapperHandler {
public:
    virtual void OnSwapFinished() = 0;

protected:
    ~GridSwapperHandler() = default;
};
