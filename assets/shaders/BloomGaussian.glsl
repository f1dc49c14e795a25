// The passes are in the order of the enum Pass in BloomGaussian.cpp.
#pragma include FullScreen
#pragma include Bloom
#ifdef FRAGMENT
uniform vec4 _BlurDir;
uniform vec4 _BlurWeights[16];
uniform int _BlurSamples;
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() {
    vec4 color = texture(_MainTex, point);
    fragment = Shining(color, Brightness(color));
}
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() {
    vec4 color = texture(_MainTex, point);
    fragment = Shining(color, color.a);
}
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() {
    vec2 pixel = Pixel() * _BlurDir.xy;
    vec4 sum = texture(_MainTex, point) * _BlurWeights[0].x;
    for (int i = 1; i < _BlurSamples; ++i) {
        vec2 away = pixel * _BlurWeights[i].y;
        sum += (texture(_MainTex, point + away) + texture(_MainTex, point - away)) * _BlurWeights[i].x;
    }
    fragment = sum;
}
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() { fragment = Bloom(point, texture(_MainTex, point)); }
#endif
#pragma pass depthTest=off depthWrite=off cull=off
#ifdef FRAGMENT
void main() { fragment = vec4(texture(_MainTex, point).rgb * _BloomIntensity, 1.0); }
#endif
