#include "game/graphic/pictures/RenderTarget.h"

#include <algorithm>

RenderTarget RenderTarget::Create(int width, int height) {
    RenderTarget target;
    target.image = new Lumo::MemoryImage;
    target.image->Create(std::max(width, 1), std::max(height, 1));
    target.image->Clear();
    target.context = std::make_unique<Lumo::Graphics>(target.image.Get());
    target.context->SetColor({0, 0, 0, 0});
    return target;
}
