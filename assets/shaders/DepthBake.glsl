// Writes the distance from the camera to everything it sees, as a depth in two bytes. ShadowProbe.glsl reads it.
#pragma pass cull=off
#ifdef VERTEX
void main() { gl_Position = _ViewProjection * WorldPosition(); }
#endif
#ifdef FRAGMENT
void main() {
    float steps = gl_FragCoord.z * 255.0;
    fragment = vec4(floor(steps) / 255.0, fract(steps), 0.0, 1.0);
}
#endif
