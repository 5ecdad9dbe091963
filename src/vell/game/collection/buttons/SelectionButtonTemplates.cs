/*
 * Builds the node trees of cards and label overlays in code, then hands the finished nodes to the
 * components' authored fields. The methods marked as templates build the overlays that the label
 * factories pool, while the public extension methods turn a given node into a card.
 * SelectionButton and PreviewCard both start with ElementCard, which supplies the areas for art
 * and labels. Two state machines hold the animations; their clips find children by name, so a
 * renamed child needs the same change in its clip.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>Templates of the selection cards, 249 x 300, and of the labels on them.</summary>
static class SelectionButtonTemplates
{
    const float Width = 249, Height = 300;

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine cardStates = new StateMachine("Selection button")
        .Bool("Equipped").Bool("Selected")
        .State("SelectionButtonNormal", new Clip(1).Show("Selected", (0, 0)))
        .State("SelectionButtonSelected", new Clip(1.6f, loops: true).Show("Selected", (0, 1)).Scale("Selected", (0, 1), (.8f, 1.03f), (1.6f, 1)))
        .Transition("SelectionButtonNormal", "SelectionButtonSelected", duration: 0, Condition.True("Selected"))
        .Transition("SelectionButtonSelected", "SelectionButtonNormal", duration: 0, Condition.False("Selected"))
        .NextLayer()
        .State("Free", new Clip(1).Show("InUse", (0, 0)))
        .State("InUse", new Clip(.18f).Show("InUse", (0, 1)).Scale("InUse", (0, .5f), (.18f, 1, Ease.Back)))
        .Transition("Free", "InUse", duration: 0, Condition.True("Equipped"))
        .Transition("InUse", "Free", duration: 0, Condition.False("Equipped"));

    /// <summary>
    /// A large tick can interrupt any state, while a small one starts only from rest. The keyed
    /// peaks are 1.05 after .06 s and 1.3 after .1 s, and both clips lead back to rest. The trigger
    /// names must match those that SelectionButtonInfoLoot.RefreshInfo sets.
    /// </summary>
    static readonly StateMachine timerStates = new StateMachine("Loot timer")
        .Trigger("TickLarge").Trigger("TickSmall")
        .State("Rests")
        .State("Small", new Clip(.2f).Scale("", (0, 1), (.06f, 1.05f), (.2f, 1)))
        .State("Large", new Clip(.4f).Scale("", (0, 1), (.1f, 1.3f), (.4f, 1, Ease.Back)))
        .FromAny("Large", duration: 0, Condition.Triggered("TickLarge"))
        .Transition("Rests", "Small", duration: 0, Condition.Triggered("TickSmall"))
        .Transition("Small", "Rests", duration: 0, Condition.Played())
        .Transition("Large", "Rests", duration: 0, Condition.Played());

    [Template(SelectionButtonInfoAlien.Template)]
    static void Alien(TemplateNode node)
    {
        node.Size(Width, Height);
        var light = node.Child("Light").Rect(Anchor.Center, 0, 24, 213, 204).Picture("kit/fx/glow_white", keepsShape: false);
        light.Material = Material.Additive;
        // The faintness belongs to the group, because UpdateTier overwrites the graphic's own
        // colour with that of the tier.
        light.Object.Add<CanvasGroup>(group => group.Alpha = .12f);
        var levelBox = Glow("LevelLight", Anchor.Bottom, 0, 8, 190, 74);
        var typeBox = Glow("TypeLight", Anchor.TopLeft, -4, -4, 84, 84);
        var type = node.Child("Type").Rect(Anchor.TopLeft, 8, -16, 60, 60).Picture("kit/icons/type_tide");
        var level = node.Child("Level").Rect(Anchor.Bottom, 0, 18, 209, 60);
        level.Row(10);
        var style = TextStyles.Number with { Outline = 4, Shadow = 3 };
        var word = level.Child("Word").Text("", style).Localized("panel_selection_level_short");
        // The 1 is replaced as soon as Configure calls UpdateLevel.
        var number = level.Child("Number").Text("1", style);
        var stars = StarsOnTop(node, out var sprites);
        node.Add<SelectionButtonInfoAlien>(info =>
        {
            (info.levelTextBox, info.levelText, info.levelWord, info.overlay) = (levelBox, number, word, light);
            (info.typeImageBox, info.typeImage, info.StarImage, info.StarSprites) = (typeBox, type, stars, sprites);
        });

        // Makes a glow whose graphic UpdateTier tints later; as with the light, its transparency
        // sits in a group so that tinting leaves it alone.
        Graphic Glow(string name, Anchor anchor, float x, float y, float width, float height)
        {
            var glow = node.Child(name).Rect(anchor, x, y, width, height);
            glow.Add<CanvasGroup>(group => group.Alpha = .25f);
            return glow.Picture("kit/fx/glow_white", keepsShape: false);
        }
    }

    [Template(SelectionButtonInfoCharacter.Template)]
    static void Character(TemplateNode node)
    {
        // Empty until the factory's Create writes the hero's name.
        var name = node.Size(Width, Height).Child("Name").Rect(Anchor.Bottom, 0, 18, 209, 60).Text("", TextStyles.Number with { Outline = 4, Shadow = 3 });
        var stars = StarsOnTop(node, out var sprites);
        node.Add<SelectionButtonInfoCharacter>(info => (info.nameText, info.StarImage, info.StarSprites) = (name, stars, sprites));
    }

    /// <summary>
    /// Serves both paths, and TemplatePath tells which one is being built. Either way the component
    /// gets a label and an animator, so its code needn't distinguish them.
    /// </summary>
    [Template(SelectionButtonInfoLoot.Template), Template(SelectionButtonInfoLoot.HighResTemplate)]
    static void Loot(TemplateNode node)
    {
        bool isLarge = node.TemplatePath == SelectionButtonInfoLoot.HighResTemplate;
        node.Size(Width, Height);
        // The large version is wider than the card: 400 against 249, so 75.5 stick out on each
        // side.
        var time = isLarge ? node.Child("Time").Rect(Anchor.Bottom, 0, -20, 400, 92) : node.Child("Time").Rect(Anchor.Bottom, 0, 20, 209, 60);
        var label = isLarge ? time.Pill("kit/icons/timer", "") : time.Text("", TextStyles.Number with { Outline = 4, Shadow = 3 });
        // Sits on the time's node rather than the root, because the clips scale the path "": only
        // the time pulses, not the whole overlay.
        var animator = time.Add<Animator>(animator => animator.Machine = timerStates);
        node.Add<SelectionButtonInfoLoot>(info => (info.TimerText, info.changeAnimator) = (label, animator));
    }

    static Image StarsOnTop(TemplateNode card, out List<Sprite> sprites)
    {
        // Starts at 1, so index 0 holds the picture for tier 1 and index 2 that for tier 3. A
        // higher MaxStars needs a picture for each added number.
        sprites = [.. Enumerable.Range(1, StarRow.MaxStars).Select(tier => card.Sprite($"kit/icons/stars_{tier}"))];
        // The first picture is only a start; the components replace it when they receive a tier
        // above 0.
        return card.Child("Stars").Rect(Anchor.Top, 0, 17, Width, 46).Picture("kit/icons/stars_1");
    }

    /// <summary>Builds a card that can be selected.</summary>
    public static SelectionButton SelectionButton(this TemplateNode node)
    {
        node.ElementCard(out var art, out var info);
        var isNew = node.Child("New", active: false).Rect(Anchor.TopRight, 26, -22, 80, 80);
        isNew.Picture("kit/icons/new");
        // Starts hidden, like the selection frame below; the card's state machine shows it while
        // "Equipped" is true.
        node.Child("InUse", active: false).Rect(Anchor.TopRight, 11, 13, 74, 74).Centered().Picture("kit/icons/in_use");
        // Covers the card but takes no pointer hits itself.
        node.Child("Selected", active: false).Fill(-6, -6, -6, -6).Centered().Frame("kit/frames/card_selected").RaycastTarget = false;
        var button = node.Add<Button>().Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2);
        // Belongs on the card's root, since the clips address "Selected" and "InUse" as its
        // children. Unscaled time keeps them running while game time is paused.
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (cardStates, true));
        return node.Add<SelectionButton>(card => (card.Button, card.SpriteArtArea, card.Animator, card.NewComp, card.SelectionButtonInfoArea) =
            (button, art, animator, isNew.Object, info));
    }

    /// <summary>Builds a card, 249 x 300, with the frame of its tier and places for the element's picture and its labels.</summary>
    public static TemplateNode ElementCard(this TemplateNode node, out UIRect art, out UIRect info)
    {
        node.Size(Width, Height).Centered().TierFrame();
        // Leaves 18 on each side, (249 - 213) / 2, the same as above it. With art 213 high, the
        // mask hides 9.
        var window = node.Child("Window").Rect(Anchor.Top, 0, -18, 213, 204);
        window.Add<RectMask>();
        // Portraits are square, but the window isn't: its mask cuts off their lowest part.
        art = window.Child("Art").Rect(Anchor.Top, 0, 0, 213, 213).UIRect;
        // A sibling of the window, not its child, so the mask doesn't cut off labels.
        info = node.Child("Info").Fill().UIRect;
        return node;
    }

    /// <summary>Builds a card for an item that the player doesn't own yet.</summary>
    public static RewardPreviewCard PreviewCard(this TemplateNode node)
    {
        node.ElementCard(out var art, out var info);
        // Same place and style as the hero's name in Character. The card has no button or animator
        // of its own here.
        var name = node.Child("Name").Rect(Anchor.Bottom, 0, 18, 209, 60).Text("", TextStyles.Number with { Outline = 4, Shadow = 3 });
        return node.Add<RewardPreviewCard>(card => (card.avatarHolder, card.infoHolder, card.captionText) = (art, info, name));
    }
}
