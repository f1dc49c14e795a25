// Selects the bright parts of a picture, and adds their blurred light to it.
#ifdef FRAGMENT
uniform sampler2D _SourceTex;
uniform float _BloomIntensity, _Threshold, _Softness;

// Keeps the part of the colour above _Threshold. The transition is soft and starts slightly below the threshold.
vec4 Shining(vec4 color, float brightness) {
    float knee = max(_Threshold * _Softness, 1e-5);
    float soft = clamp(brightness - _Threshold + knee, 0.0, 2.0 * knee);
    float share = max(soft * soft / (4.0 * knee), brightness - _Threshold) / max(brightness, 1e-5);
    return vec4(color.rgb * max(share, 0.0), 1.0);
}
float Brightness(vec4 color) { return max(color.r, max(color.g, color.b)); }
vec4 Bloom(vec2 at, vec4 light) {
    vec4 source = texture(_SourceTex, at);
    return vec4(source.rgb + light.rgb * _BloomIntensity, source.a);
}
#endif
