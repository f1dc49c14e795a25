#pragma once

namespace Platform {

// The largest number of bones that a skeleton can have.
inline constexpr int MaxBones = 64;

// GLSL code that is put before the code of each shader pass. It declares the vertex attributes and the matrices. It
// also contains functions that calculate a vertex's position and normal in world space.
inline constexpr const char* ShaderPrelude = R"(
precision highp float;
precision highp int;

uniform mat4 _ViewProjection;
uniform vec4 _CameraPosition;
uniform vec4 _Time;
uniform mat4 _ObjectToWorld;

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;

#ifdef SKINNED
layout(location = 4) in uvec4 bones;
layout(location = 5) in vec4 weights;
uniform vec4 _Bones[3 * MAX_BONES];

// The rows of the matrix that moves this vertex.
void BoneRows(out vec4 x, out vec4 y, out vec4 z) {
    ivec4 b = ivec4(bones) * 3;
    x = weights.x * _Bones[b.x] + weights.y * _Bones[b.y] + weights.z * _Bones[b.z] + weights.w * _Bones[b.w];
    b += 1;
    y = weights.x * _Bones[b.x] + weights.y * _Bones[b.y] + weights.z * _Bones[b.z] + weights.w * _Bones[b.w];
    b += 1;
    z = weights.x * _Bones[b.x] + weights.y * _Bones[b.y] + weights.z * _Bones[b.z] + weights.w * _Bones[b.w];
}
vec4 WorldPosition() {
    vec4 x, y, z, p = vec4(position, 1.0);
    BoneRows(x, y, z);
    return vec4(dot(x, p), dot(y, p), dot(z, p), 1.0);
}
vec3 WorldNormal() {
    vec4 x, y, z, n = vec4(normal, 0.0);
    BoneRows(x, y, z);
    return normalize(vec3(dot(x, n), dot(y, n), dot(z, n)));
}
#else
vec4 WorldPosition() { return _ObjectToWorld * vec4(position, 1.0); }
vec3 WorldNormal() { return normalize(mat3(_ObjectToWorld) * normal); }
#endif
#endif

#ifdef FRAGMENT
layout(location = 0) out vec4 fragment;
#endif
)";

}  // namespace Platform
