// The sky and distant scenery, which aren't lit. They keep their distance from the camera, so they seem infinitely far
// away.
#pragma queue 2900
#pragma pass cull=off depthWrite=off
#ifdef VERTEX
out vec3 shade;
void main() {
    shade = color.rgb;
    vec4 clip = _ViewProjection * vec4(WorldPosition().xyz + _CameraPosition.xyz * vec3(1.0, 0.0, 1.0), 1.0);
    gl_Position = clip.xyww;  // behind everything else
}
#endif
#ifdef FRAGMENT
in vec3 shade;
void main() { fragment = vec4(shade, 1.0); }
#endif
