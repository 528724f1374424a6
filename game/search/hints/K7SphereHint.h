#pragma once
#include "game/search/hints/K7HintHelper.h"
#include "game/shell/Tarvik2App.h"

class K7TaskShowerBase;
class MagicWandCounter;

// Shows pictures in the sphere, and ends with the last of them.
class K7SphereHint : public K7HintHelper<> {
public:
    ~K7SphereHint() override;

    void Update(float seconds) override;
    void OnObjectFound(ispy::Object*) override {}

protected:
    K7SphereHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model, MagicWandCounter& sphere,
                 const Tarvik2App::SphereHint& timing);

    MagicWandCounter& sphere;
};

// The picture of its target.
class K7ShowObjectSphereHint : public K7SphereHint {
public:
    K7ShowObjectSphereHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model,
                           MagicWandCounter& sphere, const Tarvik2App::SphereHint& timing);
};

// The silhouette of one thing from each cell of the list.
class K7ShowActiveContoursHint : public K7SphereHint {
public:
    K7ShowActiveContoursHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model,
                             MagicWandCounter& sphere, const Tarvik2App::SphereHint& timing,
                             const K7TaskShowerBase& tasks);
};
