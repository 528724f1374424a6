#include "game/ispy/closeups/SublocationDarkenFader.h"

#include "framework/app/LumoAppBase.h"
#include "game/graphic/nodes/FillRectGraphic.h"
#include "game/graphic/nodes/SharedImageGraphic.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneServices.h"
#include "game/ispy/closeups/SubLocationBase.h"

namespace ispy {

void SublocationDarkenFader::CaptureOpen(Level& scene, SubLocationBase& closeUp) {
    const RenderTarget target = RenderTarget::Create(gLumoAppBase->width, gLumoAppBase->height);
    scene.Draw(*target.context);
    background = target.image;
    backdrop = new graphic::FillRectGraphic(0, 0, gLumoAppBase->width, gLumoAppBase->height);
    backdrop->SetColor({0, 0, 0, 0});
    CaptureClose(closeUp);
}

void SublocationDarkenFader::CaptureClose(SubLocationBase& closeUp) {
    const RenderTarget target = RenderTarget::Create(gLumoAppBase->width, gLumoAppBase->height);
    closeUp.DrawCloseUp(*target.context);
    picture = new graphic::SharedImageGraphic(target.image);
}

void SublocationDarkenFader::Draw(Lumo::Graphics& graphics) {
    if (!background) return;
    const bool isCovered = backdrop->GetImage() && backdrop->color.alpha == 255;
    if (!isCovered) graphics.DrawImage(background.Get(), 0, 0);
    SublocationFader::Draw(graphics);
}

Color SublocationDarkenFader::GetBackdropColor() const { return SceneServices::Current()->GetCloseUpBackdrop(); }

}
