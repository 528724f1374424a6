#include "framework/display/accelerated/TriangleBatch.h"

#include <algorithm>

#include "framework/display/accelerated/D3DInterface.h"
#include "framework/display/images/Image.h"

namespace Lumo {

using platform::BlendFactor;
using platform::Filter;
using platform::Primitive;

constexpr size_t cMostVertices = 8191;

void TriangleBatch::Open(std::unique_ptr<platform::TriangleDevice> device) {
    Close();
    mDevice = std::move(device);
    mVertices.reserve(cMostVertices);
}

void TriangleBatch::Close() {
    mVertices.clear();
    mTexture = nullptr;
    mDevice = nullptr;
}

void TriangleBatch::StartScene() {
    mDestinationBlend = BlendFactor::InverseSourceAlpha;
    mLinearFilter = false;
    mDevice->SetSourceBlend(BlendFactor::SourceAlpha);
    mDevice->SetDestinationBlend(mDestinationBlend);
    mDevice->SetFilter(Filter::Point);
}

void TriangleBatch::BindTexture(const platform::SurfacePointer& texture) {
    if (texture == mTexture) return;
    Flush();
    mTexture = texture;
    D3DInterface::CheckError(mDevice->SetTexture(texture), "SetTexture gTexture");
}

void TriangleBatch::SetupDrawMode(int mode) {
    const BlendFactor wanted = mode == DrawNormal ? BlendFactor::InverseSourceAlpha : BlendFactor::One;
    if (wanted == mDestinationBlend) return;
    Flush();
    mDestinationBlend = wanted;
    mDevice->SetDestinationBlend(wanted);
}

void TriangleBatch::SetLinearFilter(bool linear) {
    if (linear == mLinearFilter) return;
    Flush();
    mLinearFilter = linear;
    D3DInterface::CheckError(mDevice->SetFilter(linear ? Filter::Linear : Filter::Point),
                             linear ? "SetTextureStageState LINEAR" : "SetTextureStageState Point");
}

void TriangleBatch::DrawPrimitiveBatched(Primitive primitive, const platform::TLVertex* vertices, int count) {
    const bool isList = primitive == Primitive::TriangleList;
    const size_t needed = count < 3 ? 0 : size_t(isList ? count : 3 * (count - 2));
    if (!D3DRenderOptions.batching || primitive == Primitive::LineStrip || needed == 0 || needed > cMostVertices) {
        Flush();
        mDevice->DrawPrimitive(primitive, vertices, count);
        return;
    }
    if (mVertices.size() + needed > cMostVertices) Flush();
    if (isList) {
        mVertices.insert(mVertices.end(), vertices, vertices + count);
        return;
    }
    for (int i = 0; i + 2 < count; ++i)
        mVertices.insert(mVertices.end(),
                         {vertices[primitive == Primitive::TriangleFan ? 0 : i], vertices[i + 1], vertices[i + 2]});
}

void TriangleBatch::DrawPolyClipped(const Rect* clip, const platform::TLVertex* corners, int count) {
    const auto leaves = [clip](const platform::TLVertex& corner) {
        return corner.x < float(clip->x) || corner.x >= float(clip->x + clip->width) || corner.y < float(clip->y) ||
               corner.y >= float(clip->y + clip->height);
    };
    if (!clip || std::none_of(corners, corners + count, leaves))
        return DrawPrimitiveBatched(Primitive::TriangleFan, corners, count);
    const VertexList seen = ClipToRect(VertexList(corners, corners + count), *clip);
    if (seen.size() >= 3) DrawPrimitiveBatched(Primitive::TriangleFan, seen.data(), int(seen.size()));
}

void TriangleBatch::Flush() {
    if (mVertices.empty()) return;
    mDevice->DrawPrimitive(Primitive::TriangleList, mVertices.data(), int(mVertices.size()));
    mVertices.clear();
}

}
