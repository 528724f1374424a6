#pragma once
#include <memory>
#include <vector>

#include "game/graphic/Numbers.h"
#include "game/graphic/particles/ParticlesWrapper.h"

namespace cards {

// The particles that follow a card, each until it has died out.
class CardEffectList {
public:
    enum Key { Trail, Highlight };

    void Add(std::unique_ptr<ParticlesWrapper> particles, Key key) {
        if (particles) entries.push_back({std::move(particles), key});
    }
    void StopKey(Key key) {
        for (const Entry& entry : entries)
            if (entry.key == key) entry.particles->Stop();
    }
    bool IsEmpty() const { return entries.empty(); }

    void Update(float seconds, FloatPoint place) {
        for (const Entry& entry : entries) {
            entry.particles->MoveTo(place.x, place.y);
            entry.particles->Update(seconds);
        }
        std::erase_if(entries, [](const Entry& entry) { return entry.particles->IsFinished(); });
    }
    void Draw(Lumo::Graphics& graphics) const {
        for (const Entry& entry : entries) entry.particles->Draw(graphics);
    }

private:
    struct Entry {
        std::unique_ptr<ParticlesWrapper> particles;
        Key key;
    };
    std::vector<Entry> entries;
};

}
