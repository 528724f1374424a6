#include "platform/swf/control/FlashControl.h"

#include "platform/files/Files.h"
#include "platform/swf/Player.h"
#include "platform/swf/control/PixelHandler.h"
#include "platform/system/Modules.h"

namespace platform {
namespace {

class SwfControl final : public FlashControl {
public:
    SwfControl(FlashSite& site, FlashEvents& events) : site(site), events(events) {}

    void SetObjectRect(const Box& box) override { place = box; }
    void SetQuality(const std::string& name) override { handler.smoothing = name != "Low"; }

    void SetMovie(const std::string& newPath) override {
        path = newPath;
        const MappedFile file(path);
        player = std::make_unique<swf::Player>(
            std::string_view(reinterpret_cast<const char*>(file.Data()), file.Size()), handler);
        player->looping = false;
        StopPlay();
        Changed();
    }

    bool Play() override {
        player->SetPlaying(true);
        return running = player->IsPlaying();
    }
    void StopPlay() override { running = false; }
    void Rewind() override { GotoFrame(0); }
    void GotoFrame(int frame) override {
        player->GoToFrame(frame);
        Changed();
    }

    void Advance(float seconds) override {
        if (running && player->Advance(seconds)) Changed();
        for (const swf::Action& command : player->TakeCommands()) events.FSCommand(command.name, command.arguments);
    }

    bool IsPlaying() const override { return running && player->IsPlaying(); }
    int CurrentFrame() const override { return player->CurrentFrame(); }
    std::string GetVariable(const std::string& name) const override {
        return name == "_root._totalframes" && player->FrameCount() > 0 ? std::to_string(player->FrameCount()) : "";
    }

    void Draw(uint32_t* pixels, const Box& part) override {
        handler.SetTarget(pixels, part);
        player->Display(place.width, place.height);
        TellProblem();
    }

    void OnMouse(Mouse event, int x, int y) override {
        if (event == Mouse::Down || event == Mouse::Up) isHeld = event == Mouse::Down;
        const swf::Point center{float(x - place.x) + 0.5f, float(y - place.y) + 0.5f};
        if (player->MovePointer({center.x / float(place.width), center.y / float(place.height)}, isHeld)) Changed();
    }
    bool WantsHandCursor() const override { return player->IsOnButton(); }

private:
    void Changed() {
        site.InvalidateRect(&place);
        TellProblem();
    }
    void TellProblem() {
        if (!path.empty() && !player->Problem().empty()) events.Problem(path, player->Problem());
    }

    FlashSite& site;
    FlashEvents& events;
    Box place{};
    std::string path;
    swf::PixelHandler handler;
    std::unique_ptr<swf::Player> player = std::make_unique<swf::Player>("", handler);
    bool running = false, isHeld = false;
};

std::unique_ptr<FlashControl> CreateControl(FlashSite& site, FlashEvents& events) {
    return std::make_unique<SwfControl>(site, events);
}

}

bool OfferFlashControl() {
    static const bool offered =
        (RegisterSymbol("flash.ocx", "CreateControl", reinterpret_cast<void*>(CreateControl)), true);
    return offered;
}

}
