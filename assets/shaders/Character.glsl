// Players. A palette texture gives each part its colour, and the vertex colours darken the folds. A second palette can
// replace some of the colours.
#pragma include Light
#pragma keywords _ELEMENT_MAP_ON
#pragma pass
#ifdef VERTEX
uniform vec4 _Color;
uniform sampler2D _MainTex;
#ifdef _ELEMENT_MAP_ON
uniform sampler2D _ElementTex;
#endif
out vec3 shade;
void main() {
    vec4 world = WorldPosition();
    vec3 n = WorldNormal();
    vec3 paint = textureLod(_MainTex, uv, 0.0).rgb;
#ifdef _ELEMENT_MAP_ON
    vec4 element = textureLod(_ElementTex, uv, 0.0);
    paint = mix(paint, element.rgb, element.a);
#endif
    paint *= _Color.rgb;
    vec3 toCamera = normalize(_CameraPosition.xyz - world.xyz);
    float rim = pow(1.0 - clamp(dot(n, toCamera), 0.0, 1.0), 3.0) * (0.5 + 0.5 * n.y);
    shade = Correct(paint * LightOn(n) * color.rgb + _SkyLight.rgb * rim * 0.35 * color.r);
    gl_Position = _ViewProjection * world;
}
#endif
#ifdef FRAGMENT
in vec3 shade;
void main() { fragment = vec4(shade, 1.0); }
#endif
