#include "game/ispy/actions/board/ISpyZoomActionHandler.h"

#include "framework/app/LumoAppBase.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/SceneServices.h"
#include "game/ispy/SceneSound.h"

namespace ispy {

ISpyZoomActionHandler::ISpyZoomActionHandler(Object& owner, const XmlNode& zoom)
    : owner(owner), zoomOutSound(zoom.GetString("sound_zoom_out")) {
    ReadChildActions(zoom, owner, actions);
    if (zoom.HasChild("Click")) LoadClickArea(zoom.GetChild("Click"));
}

void ISpyZoomActionHandler::LoadClickArea(const XmlNode& click) {
    const Rect area = ReadSceneRect(click, "rect").Intersection({0, 0, gLumoAppBase->width, gLumoAppBase->height});
    if (area.width <= 0 || area.height <= 0) return TellProblem(click, "no part of its \"rect\" is on the screen");
    clickWidget.reset(new SpecialClickWidget(area, *this));
    if (!click.HasAttribute("path")) return;
    particles = CreateParticlesFromXml(click, "path");
    particles->Stop();
    for (ParticleEmitter& emitter : particles->system.emitters) {
        emitter.settings.typeResp = ParticleSettings::PointList;
        emitter.ClearSpawnPoints();
        for (int y = area.y; y < area.y + area.height; ++y)
            for (int x = area.x; x < area.x + area.width; ++x) emitter.AddSpawnPoint(x, y);
    }
}

ZoomState ISpyZoomActionHandler::OnZoomState(ZoomState state) {
    if (state == ZoomState::Holding && AwaitClick()) return ZoomState::WaitingForClick;
    if (state == ZoomState::ZoomingOut) PlaySceneSound(zoomOutSound);
    if (state == ZoomState::Finished) RunActions(actions, owner);
    return state;
}

bool ISpyZoomActionHandler::AwaitClick() {
    if (!clickWidget || !SceneServices::Current()->Cover(*clickWidget)) return false;
    if (particles) particles->Reset();
    clicked = false;
    return true;
}

void ISpyZoomActionHandler::ButtonReleased(int) {
    if (!clickWidget->parent) return;
    clickWidget->parent->RemoveWidget(clickWidget.get());
    clicked = true;
    if (particles) particles->Stop();
}

ZoomState ISpyZoomActionHandler::Update(ZoomState state, float seconds) {
    if (particles) particles->Update(seconds);
    return state == ZoomState::WaitingForClick && clicked ? ZoomState::ZoomingOut : state;
}

void ISpyZoomActionHandler::Draw(Lumo::Graphics& graphics) {
    if (particles && !clicked) particles->Draw(graphics);
}

}
