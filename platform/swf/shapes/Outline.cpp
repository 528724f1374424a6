#include "platform/swf/shapes/Outline.h"

namespace swf {
namespace {

void Blend(Fill& fill, const Fill& end, float part) {
    fill.color = Between(fill.color, end.color, part);
    for (float Matrix::*term : {&Matrix::a, &Matrix::b, &Matrix::tx, &Matrix::c, &Matrix::d, &Matrix::ty})
        fill.matrix.*term = Between(fill.matrix.*term, end.matrix.*term, part);
    for (size_t i = 0; i < fill.stops.size(); ++i) {
        Fill::Stop& stop = fill.stops[i];
        stop = {Between(stop.place, end.stops[i].place, part), Between(stop.color, end.stops[i].color, part)};
    }
}

}

Outline Morph::At(float part) const {
    Outline outline = start;
    for (size_t i = 0; i < end.fills.size(); ++i) Blend(outline.fills[i], end.fills[i], part);
    for (size_t i = 0; i < std::min(start.edges.size(), end.edges.size()); ++i) {
        for (Point Edge::*point : {&Edge::from, &Edge::control, &Edge::to})
            outline.edges[i].*point = Between(start.edges[i].*point, end.edges[i].*point, part);
    }
    return outline;
}

}
