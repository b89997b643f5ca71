/*
 * Checks when particles are born, where they stay and when their emitter leaves the tree. SetUp()
 * writes a picture and a property list into a package of the test's own, add() loads the list and
 * places the emitter, and the tests move time on with update() instead of waiting.
 */
#include "platform/engine/Particles.h"

#include "tests/engine/Canvas.h"
#include "tests/engine/Package.h"

using namespace engine;

namespace {

// One white spark of 10 pixels every tenth of a second, which stands still and lives for a second.
class ParticlesTest : public Canvas {
protected:
    void SetUp() override {
        Canvas::SetUp();
        plain(8, 8, white).savePng(package.path + "spark.png");
        std::string list = "<plist><dict><key>textureFileName</key><string>spark.png</string>";
        // Ten sparks at most, each living one second, give the spacing of a tenth. The emitter
        // stops after 0.25 seconds, and a key that nobody knows must do no harm.
        const struct {
            const char* key;
            float value;
        } numbers[] = {
            {"maxParticles", 10},  {"particleLifespan", 1}, {"startParticleSize", 10}, {"finishParticleSize", 10},
            {"startColorRed", 1},  {"startColorGreen", 1},  {"startColorBlue", 1},     {"startColorAlpha", 1},
            {"finishColorRed", 1}, {"finishColorGreen", 1}, {"finishColorBlue", 1},    {"finishColorAlpha", 1},
            {"duration", 0.25f},   {"unknownKey", 7},
        };
        for (const auto& number : numbers) {
            list += std::string("<key>") + number.key + "</key><real>" + std::to_string(number.value) + "</real>";
        }
        package.write("sparks.plist", list + "</dict></plist>");
    }
    Ref<Particles> add(Point position) {
        const auto sparks = Particles::create("sparks.plist");
        sparks->setPosition(position);
        root->addChild(sparks);
        return sparks;
    }

    Package package;
};

} // namespace

TEST_F(ParticlesTest, LeaveATrailUnlessTheyAreGrouped) {
    const struct {
        bool grouped;
        // The screen has two pixels to a point, so a spark at x 100 covers 195 to 204 and one at
        // 200 covers 395 to 404. Ungrouped sparks stay where they were born; grouped ones follow
        // the emitter.
        Edges edges;
    } cases[] = {{false, {195, 404, 195, 204}}, {true, {395, 404, 195, 204}}};
    for (const auto& c : cases) {
        const auto sparks = add({100, 100});
        sparks->setGrouped(c.grouped);
        sparks->update(0.11f);
        sparks->setPosition({200, 100});
        sparks->update(0.1f);
        draw();
        EXPECT_EQ(drawn(), c.edges) << "grouped " << c.grouped;
        root->removeAllChildren();
    }
}

TEST_F(ParticlesTest, DieOutAndLeave) {
    const auto sparks = add({100, 100});
    sparks->setRemovesWhenFinished(true);
    // Past the duration of 0.25, so no more are born, but the youngest has most of its second
    // left.
    sparks->update(0.3f);
    EXPECT_TRUE(sparks->isActive()) << "the last ones still live";
    sparks->update(1);
    EXPECT_FALSE(sparks->isActive());
    EXPECT_FALSE(sparks->parent());
    // The local handle keeps the emitter alive after it has left its parent, so it can start
    // again.
    sparks->restart();
    EXPECT_TRUE(sparks->isActive());
}

TEST_F(ParticlesTest, NoFileMeansNoParticles) { EXPECT_FALSE(Particles::create("missing.plist")); }
