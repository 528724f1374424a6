#pragma once
#include "platform/swf/ClipPainter.h"
#include "platform/swf/Pointer.h"

namespace swf {

// Plays one SWF film through a render handler, which must outlive it. Players share nothing.
//
// Whatever the file holds, every operation takes bounded time and memory. A film that cannot be read, or asks for too
// much, is over: it has no frames any more, and Problem says why.
class Player {
public:
    Player(std::string_view file, RenderHandler& handler);
    Player(const Player&) = delete;

    // Time. Frames count from 0.
    bool Advance(float seconds);  // every whole frame in that time; false when there was none
    void GoToFrame(int frame);
    void SetPlaying(bool playing);
    bool looping = true;  // else it stops on its last frame

    bool IsPlaying() const { return root && root->playing; }
    int CurrentFrame() const { return root ? root->CurrentFrame() : -1; }
    int FrameCount() const { return root ? int(movie.timeline.frames.size()) : 0; }
    float FrameRate() const { return movie.frameRate; }

    // The mouse, from (0, 0) to (1, 1) across the stage. While it is outside, all buttons are up.
    bool MovePointer(Point place, bool isHeld);  // true when the film looks different
    bool IsOnButton() const { return pointer.IsOnButton(); }

    // Output.
    void Display(int width, int height);
    std::vector<Action> TakeCommands();  // what the film has asked of the program since the last call
    const std::string& Problem() const { return movie.problem; }  // "" for an intact film

private:
    template <class Work> int64_t Try(Work work);  // returns the cost of the work

    RenderHandler& handler;
    Movie movie;
    ClipPainter painter;
    std::unique_ptr<Clip> root;
    Pointer pointer;
    std::vector<Action> commands;
    double framesDue = 0;
};

}
