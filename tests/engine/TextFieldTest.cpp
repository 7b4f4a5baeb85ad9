#include "engine/text/TextField.h"

#include "engine/text/TextFieldDelegate.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

// A text field in a dialog. The events of the field and the touches of the dialog are noted.
class TextFields : public Stage, public TextFieldDelegate {
protected:
    class Dialog : public Layer {
    public:
        explicit Dialog(Stage* test) : test(test) {
            init();
            setTouchEnabled(true);
        }
        bool onTouchBegan(Touch*, Event*) override { return test->note("dialog touched"), true; }

    private:
        Stage* test;
    };

    TextFields() {
        auto* dialog = finishCreate(new Dialog(this), true);
        scene->addChild(dialog);
        dialog->addChild(field = TextField::create({100, 40}));
        field->setPosition({200, 200});
        field->setMaxLength(5);
        field->setDelegate(this);
    }

    void editBoxEditingDidBegin(TextField*) override { note("begin"); }
    void editBoxEditingDidEndWithAction(TextField*, int action) override { note("end " + std::to_string(action)); }
    void editBoxReturn(TextField*) override { note("return"); }

    void type(const std::string& text) {
        InputQueue::text(text);
        Director::step(0);
    }
    void hit(KeyCode key) {
        InputQueue::key(key, true);
        Director::step(0);
    }

    RefPtr<TextField> field;
};

TEST_F(TextFields, TakesTypedTextUpToItsLengthWhileItIsEdited) {
    type("lost");
    EXPECT_EQ(field->getString(), "");
    tap({160, 185});
    type("Zoë");
    type("🙂\nabc");
    EXPECT_EQ(field->getString(), "Zoë🙂a");
    hit(KeyCode::Backspace);
    hit(KeyCode::Backspace);
    EXPECT_EQ(field->getString(), "Zoë");
    hit(KeyCode::Return);
    type("b");
    EXPECT_EQ(field->getString(), "Zoë");
    EXPECT_EQ(events, (Events{"begin", "end 1", "return"}));
}

TEST_F(TextFields, ATouchElsewhereEndsTheEditingAndThenGoesItsWay) {
    field->open();
    field->open();
    tap({200, 200});
    EXPECT_EQ(takeEvents(), Events{"begin"});
    tap({10, 10});
    EXPECT_EQ(takeEvents(), (Events{"end 0", "dialog touched"}));
    field->open();
    field->detachFromParent();
    EXPECT_EQ(takeEvents(), (Events{"begin", "end 0"}));
}

}  // namespace
