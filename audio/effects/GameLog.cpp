#include "audio/effects/GameLog.h"

Lumo::Logger& GameLog() {
    static Lumo::Logger log(L"game_log.html");
    return log;
}
