// The dark rim of a ball, which makes it stand out from light ground. Add this as a second material to the ball.
#pragma pass cull=front
#ifdef VERTEX
uniform float _Rim;  // 1 to show the rim, 0 to hide it
void main() {
    vec4 world = WorldPosition();
    // Near the camera, the rim gets thinner, so that it's never wider in the picture than from afar.
    float width = _Rim * min(0.03, 0.0025 * (_ViewProjection * world).w);
    vec3 point = world.xyz + WorldNormal() * width;
    // Below a ball on the ground, move the rim towards the camera until it's above the ground, which would hide it. This
    // doesn't change its place in the picture.
    const float Ground = 0.005;
    vec3 camera = _CameraPosition.xyz;
    if (point.y < Ground) point = mix(camera, point, (camera.y - Ground) / (camera.y - point.y));
    gl_Position = _ViewProjection * vec4(point, 1.0);
}
#endif
#ifdef FRAGMENT
void main() { fragment = vec4(0.07, 0.11, 0.33, 1.0); }
#endif
