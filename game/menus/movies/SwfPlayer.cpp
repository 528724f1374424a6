#include "game/menus/movies/SwfPlayer.h"

#include <utility>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/files/Pak.h"
#include "game/graphic/Numbers.h"

static std::string ReadFilm(const std::string& path) {
    std::string content;
    PakReadAll(path, content);
    return content;
}

SwfPlayer::SwfPlayer(const std::string& path) : path(path), player(ReadFilm(path), handler) {
    player.looping = false;  // a late draw would show the first frame again
    TellIfBroken();
}

void SwfPlayer::TellIfBroken() const {
    if (!player.Problem().empty()) TellProblem(path, player.Problem());
}

void SwfPlayer::Update(float seconds) {
    const int frame = player.CurrentFrame();
    finished |= frame < lastFrame || frame >= player.FrameCount() - 1;
    if (finished) return;
    lastFrame = frame;
    pendingTime += seconds;
}

void SwfPlayer::Draw(Lumo::Graphics& graphics) {
    Lumo::Graphics own(graphics);
    handler.graphics = &own;
    player.Advance(std::exchange(pendingTime, 0));
    player.Display(graphics.mClip.width, graphics.mClip.height);
    handler.graphics = nullptr;
    TellIfBroken();
}

void SwfPlayer::Seek(float seconds) {
    player.GoToFrame(TruncateToInt(player.FrameRate() * seconds));
    player.SetPlaying(true);
    lastFrame = player.CurrentFrame();
    pendingTime = 0;
    TellIfBroken();
}
