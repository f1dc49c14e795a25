// Far things that shine by themselves: the sky and what stands before it.
#pragma queue 2900
#pragma pass cull=off depthWrite=off
#ifdef VERTEX
out vec3 shade;
void main() {
    shade = color.rgb;
    vec4 clip = _ViewProjection * vec4(WorldPosition().xyz + _CameraPosition.xyz * vec3(1.0, 0.0, 1.0), 1.0);
    gl_Position = clip.xyww;  // behind everything
}
#endif
#ifdef FRAGMENT
in vec3 shade;
void main() { fragment = vec4(shade, 1.0); }
#endif
