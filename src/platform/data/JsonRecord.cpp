#include "platform/data/JsonRecord.h"

#include <charconv>

namespace Platform::Json {

void RecordReader::Fail(const std::string& what) const { throw DataError((path.empty() ? "" : path + ": ") + what); }

void RecordReader::ReadTuple(const boost::json::value& json, std::initializer_list<float*> parts) {
    const auto& array = Expect(json.if_array(), "an array");
    if (array.size() != parts.size()) Fail("expected " + std::to_string(parts.size()) + " numbers");
    auto element = array.begin();
    for (float* part : parts) ReadNumber(*element++, *part);
}

// Reads a curve from an array of keys. Each key is an array, too: [time, value] if straight lines connect the keys,
// otherwise [time, value, inTangent, outTangent].
void RecordReader::ReadCurve(const boost::json::value& json, AnimationCurve& curve) {
    std::vector<AnimationCurve::Key> keys;
    bool straight = true;
    for (const auto& element : Expect(json.if_array(), "an array of keys")) {
        AnimationCurve::Key& key = keys.emplace_back();
        if (element.is_array() && element.get_array().size() == 4) {
            straight = false;
            ReadTuple(element, {&key.time, &key.value, &key.inTangent, &key.outTangent});
        } else {
            ReadTuple(element, {&key.time, &key.value});
        }
    }
    curve = straight ? AnimationCurve::Linear(keys) : AnimationCurve(keys);
}

double ShortestDouble(float value) {
    char digits[32];
    const auto end = std::to_chars(digits, digits + sizeof digits, value).ptr;
    double shortest = value;
    std::from_chars(digits, end, shortest);
    return shortest;
}

}  // namespace Platform::Json
