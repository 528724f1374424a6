#pragma once
#include <string>
#include <vector>

#include "framework/display/geometry/FloatPoint.h"

class XmlNode;

// What a particle file says about one emitter. Lengths are in pixels, times in seconds, angles in radians, colours from
// 0 to 1. A pair numbered 0 and 1 is a range where the comment says so, otherwise a minimum and the most that is added
// to it at random.
struct ParticleSettings {
    // From a "ParticleEmitter" element; false when one of its sections is missing. An absent number reads as 0.
    bool Read(const XmlNode& emitter);
    // Fills a new element with all settings.
    void Write(const XmlNode& emitter) const;

    std::string name = "Emitter";
    int maxParticles = 1000;
    float timeForGenerate = 0.01f;  // between two batches
    int numGenerateParticle = 3;    // in a batch
    float minLifeTime = 2, maxLifeTime = 3;

    // Where particles are born, from the system's place.
    float posX = 0, posY = 0;
    enum SpawnArea { Rectangle, Disc, PointList };
    int typeResp = Rectangle;
    float quadRespSizeX = 5, quadRespSizeY = 5;
    float sphereRespRad = 100;
    std::string respMaskName;  // every pixel but opaque black is a point

    // How they look.
    enum Shape { Square, Picture, Strip };
    int partType = Picture;
    std::string spriteName = "data/particles/gfx_spot_01.png";
    int numAnimFrame = 1;  // of a strip of squares
    float animSpeed = 8;   // frames per second
    bool bRndStartFrame = false;
    float startSize0 = 8, startSize1 = 32, endSize = 4;  // 0 and 1: a range
    enum Blend { Cover, AddLight, Both };
    int blendType = Both;
    float color1R = 1, color1G = 0.5f, color1B = 0.2f, color1A = 0;  // at birth
    float color2R = 0.5f, color2G = 0.35f, color2B = 0.35f, color2A = 1;
    float color3R = 0, color3G = 0.2f, color3B = 0.5f, color3A = 0;  // at death
    float dtColor = 0.5f, dtAlpha = 0.3f;  // the part of their life after which colour 2 is reached

    // How they fly.
    float startAngleMove0 = 1.3955556f, startAngleMove1 = 0.3488889f;
    float startSpeed0 = 10, startSpeed1 = 20;
    float acceleration0 = 0.2f, acceleration1 = 0.3f;
    enum Place { OnEmitter, OnScreen };  // what they are fixed to when the emitter moves
    int posType = OnScreen;
    float speedRotation = 0;
    bool bRotateMoveVector = false;  // the turning changes their way too
    float gravityForce = 0;
    float windDirX = 1, windDirY = 0, windForce = 0;

    // Walls, each a line through its points, for a system in the middle of the screen.
    using Wall = std::vector<FloatPoint>;
    std::vector<Wall> collisionLines;
    bool bDestroyForCollision = false;  // instead of bouncing off
};
