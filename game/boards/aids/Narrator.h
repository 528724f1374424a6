#pragma once

class BaseApp;

// Says a phrase now and then while a conjuring trick is shown.
class Narrator {
public:
    explicit Narrator(BaseApp& app) : app(app) {}

    void Update(float seconds);

private:
    BaseApp& app;
    float countdown = 5;
};
