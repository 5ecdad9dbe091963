/*
 * Builds the controls of the stadium's test scene as a template, registered under the path by
 * which StadiumTestScene loads it. The helpers lay out labelled widgets at fixed positions and
 * return what has to be connected. Build creates the widgets first, then hands them to one
 * TorkStadiumTest, and last attaches that component's methods to the buttons, which need it to
 * exist.
 */
using Vell.Game.Board;
using Vell.Game.Menu;
using Vell.Arena;

namespace Vell.App.Debug;

/// <summary>The controls of the scene that shows every view of the stadium.</summary>
static class StadiumTestTemplates
{
    public const string Controls = "Prefabs/Debug/StadiumTest";
    const string Flash = "Flash";
    /// <summary>
    /// Length in seconds of both the animation clip and the timeline's clip. The last key of the
    /// animation is written as .8, so it has to be changed along with this.
    /// </summary>
    const float FlashTime = .8f;

    // Stands still by itself, because a timeline plays it.
    static readonly StateMachine flashMachine = new StateMachine("Hit").State(Flash, new Clip(FlashTime)
        .Scale("Text", (0, .01f), (.12f, 1.3f, Ease.Out), (.25f, 1), (.6f, 1), (.8f, .01f, Ease.In)), speed: 0);

    [Template(Controls)]
    static void Build(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Screens);
        var page = node.Child("Safe").KeepInSafeArea();
        page.AddBoardConsole();

        // "Matching" is the time in which the teams prepare by matching tiles. Its view shows both aliens.
        var (hitSelector, matching) = (AddHitSelector(page), page.Child("Matching").At(42, 1010, 510, 120));
        var matchingList = matching.DropDown();
        var matchingSelector = matching.Add<DebugConfigureMatchingViewSelector>(selector => selector.Dropdown = matchingList);

        var views = page.Child("Views").StretchingArea(42, 1415, 1041, 540);
        // Two columns of 513 and a gap of 15 fill the area's width of 1041 exactly. Five rows take
        // 5 * 98 + 4 * 8 = 522 of its height of 540, so a sixth would stick out.
        views.Add<GridLayout>(grid => (grid.CellSize, grid.Spacing, grid.Columns) = (new(513, 98), new(15, 8), 2));
        // Has no text, because it goes to the test as the template for the buttons of the shots,
        // with the grid as their parent.
        var button = views.Child("View").Button(KitColor.Violet, "", size: 40);

        var back = page.Child("Back").At(573, 1280, 510, 118).Button(KitColor.Amber, "Show both aliens", size: 44);
        var restart = page.Child("Again").At(292, 1280, 260, 118).Button(KitColor.Violet, "Restart", size: 44);
        var timer = page.Child("Timer").At(42, 1280, 240, 118).Text("", TextStyles.Display(60));
        var hit = page.Child("Hit").At(262, 860, 600, 100);
        // The flash animation finds this child by its name, so the name has to stay the same as in
        // the clip's Scale call.
        hit.Child("Text").Fill().Text("", TextStyles.Display(64));
        hit.Add<Animator>(animator => animator.Machine = flashMachine);
        // The clip's data names the state of flashMachine that is to be played, which is why both
        // use the same constant.
        var timeline = hit.Add<TimelineDirector>(director => director.Asset = new(Flash)
        {
            RootTracks = { new AnimationTrack(Flash) { Clips = { new(Flash, start: 0, FlashTime, data: Flash) } } },
        });

        var torkInfo = AddStaminaSlider(page);
        var test = node.Add<TorkStadiumTest>(test =>
        {
            test.torkInfo = torkInfo;
            (test.LeftAlien, test.RightAlien) = (LoadAlien("AlienQuillix"), LoadAlien("AlienRhamok"));
            (test.hitSelector, test.matchingViewSelector, test.HitTL, test.TimerLabel) = (hitSelector, matchingSelector, timeline, timer);
            (test.CustomShotParent, test.CustomShotTemplate) = (views.Transform, button);
        });
        // Attached only now, as the handlers are methods of the component created just above.
        back.Calls.Add(test.CancelShot);
        restart.Calls.Add(test.ClearCurrent);

        AlienBaseScriptable LoadAlien(string name) => node.Resources.Load<AlienBaseScriptable>("ScriptableObjects/BaseTork/Production/" + name);
    }

    /// <summary>
    /// The setter on the page and, through the return value, the test share one
    /// TorkInstanceBehaviour. With separate instances, the slider would have no connection to the
    /// test.
    /// </summary>
    static TorkInstanceBehaviour AddStaminaSlider(TemplateNode page)
    {
        var (slider, count) = AddSlider(page, "Stamina", 1980, value: 3, max: 3);
        var torkInfo = page.Add<TorkInstanceBehaviour>();
        page.Add<TorkInstanceValueSetter>(setter => (setter.torkInstanceBehaviour, setter.staminaSlider, setter.staminaTextMesh) = (torkInfo, slider, count));
        return torkInfo;
    }

    /// <summary>
    /// Puts name, slider and number in one row at the height y. The children's names derive from
    /// the given one, as in "StaminaSlider" and "StaminaCount", so each row needs its own name. The
    /// number starts empty and is left to the component that receives the label.
    /// </summary>
    static (Slider, Label) AddSlider(TemplateNode page, string name, float y, float value, float max)
    {
        page.Child(name).At(60, y, 200, 90).Text(name, TextStyles.Label, TextAlign.Left);
        return (page.Child(name + "Slider").At(250, y, 660, 90).Slider(value, max, wholeNumbers: true),
            page.Child(name + "Count").At(930, y, 140, 90).Text("", TextStyles.Label));
    }

    static DebugConfigureIndividualHitSelector AddHitSelector(TemplateNode page)
    {
        var transition = page.Child("Transition").At(573, 1010, 510, 120).DropDown();
        var (right, victory) = (AddSwitch("View from the right", 42), AddSwitch("Player wins", 573));
        // This row starts 95 below the stamina's, and rows are 90 high, which leaves a gap of 5.
        var (combo, count) = AddSlider(page, "Combo", 2075, value: 1, max: 100);
        // The tuples are matched by position. Both switches have the same type, so the compiler
        // wouldn't notice if they were exchanged.
        return page.Add<DebugConfigureIndividualHitSelector>(selector =>
            (selector.TransitionDropdown, selector.RightTorkToggle, selector.VictoryToggle, selector.ComboSlider, selector.ComboText) =
            (transition, right, victory, combo, count));

        // The switch starts 350 to the right of its text, which is 340 wide. With x = 42 it
        // reaches from 392 to 548 and so ends before the second pair, which begins at 573.
        Toggle AddSwitch(string text, float x)
        {
            page.Child(text).At(x, 1154, 340, 100).Text(text, TextStyles.Label, TextAlign.Left);
            return page.Child("Switch").At(x + 350, 1154, 156, 92).Toggle();
        }
    }
}
