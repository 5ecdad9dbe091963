/*
 * Builds the node tree of the team view and connects it to its components. Team places the parts
 * on a fixed design area, gets the slots from AddHeroSlot and AddAlienSlot, and hands slots, stats
 * and button to a TeamSelectorComp, which reacts to the player. Both slot builders start with
 * AddSlot, which attaches the shared slotStates machine, and take the look of an empty slot from
 * AddEmptyLook. A slot is away until ShownParameter turns true; then it fades in within 0.1 s and
 * grows from 0.8 to full size within 0.24 s.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>Template of the team: the hero on a pedestal and the aliens' cards below. The team's tab and the star map use it.</summary>
static class TeamTemplate
{
    /// <summary>
    /// Has to include the text below the best-team button, whose lower edge is at 1330 + 150 + 104
    /// = 1584.
    /// </summary>
    const float Height = 1590;

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine slotStates = new StateMachine("Team place")
        .Bool(FillableSlot.ShownParameter)
        .State("Away", new Clip(1).Fade("", (0, 0)).Scale("", (0, .8f)))
        .State("Comes", new Clip(.24f).Fade("", (0, 0), (.1f, 1)).Scale("", (0, .8f), (.24f, 1, Ease.Back)))
        .State("Here", new Clip(1).Fade("", (0, 1)).Scale("", (0, 1)))
        .Transition("Away", "Comes", duration: 0, Condition.True(FillableSlot.ShownParameter))
        .Transition("Comes", "Here", duration: 0, Condition.Played())
        .Transition("Here", "Away", duration: 0, Condition.False(FillableSlot.ShownParameter))
        .Transition("Comes", "Away", duration: 0, Condition.False(FillableSlot.ShownParameter));

    /// <summary>Fills a part of the screen. Designed for 1125 x 1590 and scaled down where there is less room.</summary>
    public static TeamSelectorComp Team(this TemplateNode area)
    {
        var team = area.Child("Team").Rect(Anchor.Center, 0, 0, ScreenInfo.CanvasWidth, Height);
        // The fitter sits on the area and scales the team node inside it, so the positions below
        // stay in design units.
        area.Add<ScaleToFit>(fitter => fitter.Content = team.UIRect);
        // Reaches beyond the team by 70 on the left and 350 at the top, which puts the centre at
        // (560, 280), behind the hero.
        var rays = AddAt(team, "Rays", -70, -350, 1260, 1260).Centered();
        rays.Picture("kit/fx/rays").Color = Color.White.WithAlpha(.5f);
        rays.Add<Spin>();
        AddAt(team, "Light", 140, -60, 840, 840).Picture("kit/fx/glow_amber").Color = Color.White.WithAlpha(.6f);
        AddAt(team, "Pedestal", 292, 380, 540, 286).Picture("kit/frames/pedestal");

        var hero = AddHeroSlot(AddAt(team, "Hero", 292, 0, 540, 690));
        // The cards start at x = 40, 398 and 756, with gaps of 29; the last ends at 1085, which
        // leaves 40 on the right as on the left. TeamSelectorComp links card i to load-out slot i,
        // so the order here is the team's order and the load-out needs at least three slots.
        List<FillableSlot> aliens = [.. Enumerable.Range(0, 3).Select(i => AddAlienSlot(AddAt(team, "Alien" + i, 40 + i * 358, 750, 329, 520)))];
        var health = AddStatLabel(AddAt(team, "Health", 44, 280, 250, 120), "kit/icons/stat_health", TextStyles.Display(48));
        var strength = AddStatLabel(AddAt(team, "Strength", 831, 280, 250, 120), "kit/icons/stat_strength", TextStyles.Display(42) with { Fill = Palette.Gain });
        var teamStats = team.Add<TeamStats>(teamStats => (teamStats.Health, teamStats.Strength) = (health, strength));

        // TeamSelectorComp hides this node until the player has unlocked the function. The
        // description is its child and so disappears with it.
        var bestTeam = AddAt(team, "Best", 212, 1330, 700, 150);
        var autoEquipButton = bestTeam.Button(KitColor.Amber, UIText.Menu("panel_team_best"), "kit/icons/best_team", 56, 92);
        bestTeam.Child("Text").Rect(Anchor.Bottom, 0, -104, 900, 60).Text(UIText.Menu("panel_team_best_description"), TextStyles.OnPicture with { Size = 40 });
        var selector = area.Add<TeamSelectorComp>(selector =>
        {
            (selector.characterSlot, selector.torkSlots, selector.autoEquipButton, selector.teamStats) = (hero, aliens, autoEquipButton, teamStats);
            selector.emptySlotProfile = EmptyProfile(team, "panel_selection_empty_alien");
        });
        // Only this click is connected here. TeamSelectorComp.Initialized connects the slots'
        // buttons, because their actions need the linked slots.
        autoEquipButton.Calls.Add(selector.AutoEquip);
        return selector;
    }

    static FillableSlot AddHeroSlot(TemplateNode node)
    {
        var button = AddSlot(node, out var slot);
        node.Add<TouchArea>();
        // StartCharacterDive looks for the provider on the slot's own object, so it must be on
        // this node. Alien slots use the selector's profile instead.
        node.Add<EmptySlotProvider>(provider => provider.profile = EmptyProfile(node, "panel_selection_empty_character"));
        var filled = node.Child("Filled").Fill();
        AddAt(filled, "Shadow", 108, 420, 330, 70).Picture("kit/fx/shadow", keepsShape: false);
        slot.SlotArtArea = AddAt(node, "Art", 8, -3, 496, 496).Centered().UIRect;
        var (picture, invitation) = AddEmptyLook(node, 470, 120);
        var tag = AddAt(filled, "Tag", 100, 584, 340, 104);
        tag.Frame("kit/frames/name_tag").RaycastTarget = false;
        slot.SlotName = tag.Child("Name").Fill(20, 0, 20, 6).Text("", TextStyles.Display(50));
        slot.SlotName.UpperCase = true;
        var stars = AddAt(node, "Stars", 70, 540, 400, 56).Stars(0, 56);
        stars.Object.Add<StarTierListenerComp>(listener => listener.Stars = stars);
        (slot.EmptySlotImage, slot.EmptySlotName) = (picture, invitation);
        (slot.FilledLook, slot.EmptyLook) = (filled.Object, picture.Object.Transform.Parent!.Object);
        slot.Button = button;
        slot.Highlight = node.Highlight(active: false);
        return slot;
    }

    static FillableSlot AddAlienSlot(TemplateNode node)
    {
        var button = AddSlot(node, out var slot);
        button.Image = node.TierFrame().Picture;
        var filled = node.Child("Filled").Fill();
        // The insets leave 291 x 402 of the 329 x 520 card. The light (409) and the art (340) are
        // wider than that, so the mask has to cut them off.
        var window = filled.Child("Window").Fill(19, 19, 19, 99);
        window.Add<RectMask>();
        window.Child("Light").Rect(Anchor.Top, 0, -11, 409, 409).Picture("kit/fx/glow_white").Color = Color.White.WithAlpha(.3f);
        window.Child("Shadow").Rect(Anchor.Bottom, 0, 13, 269, 54).Picture("kit/fx/shadow", keepsShape: false);
        slot.SlotArtArea = window.Child("Art").Rect(Anchor.Bottom, 0, 11, 340, 340).Centered().UIRect;
        slot.SlotName = filled.Child("Name").Rect(Anchor.TopRight, -34, -34, 209, 56).Text("", TextStyles.Display(42));
        slot.SlotName.UpperCase = true;
        slot.InfoArea = node.Child("Info").Fill().UIRect;
        var (picture, invitation) = AddEmptyLook(node, 306, 110);
        (slot.EmptySlotImage, slot.EmptySlotName) = (picture, invitation);
        (slot.FilledLook, slot.EmptyLook) = (filled.Object, picture.Object.Transform.Parent!.Object);
        slot.Button = button;
        slot.Highlight = node.Highlight(active: false);
        return slot;
    }

    static ObservableButton AddSlot(TemplateNode node, out FillableSlot slot)
    {
        // The clips animate the path "", so the group that they fade and the centred node that
        // they scale must be the slot's own node.
        node.Centered().Add<CanvasGroup>();
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (slotStates, true));
        slot = node.Add<FillableSlot>(slot => slot.Animator = animator);
        return node.Add<ObservableButton>().Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2);
    }

    /// <summary>Adds what an empty slot shows: a round sign with text above it.</summary>
    static (Image, Label) AddEmptyLook(TemplateNode node, float signY, float textY)
    {
        // The sign's centre is signY below the top edge and the text's centre textY. For the hero
        // (470, 120), the sign covers 390 to 550 and the text 60 to 180. The plus is centred 8
        // higher than the sign.
        var empty = node.Child("Empty").Fill();
        empty.Child("Sign").Rect(Anchor.Top, 0, -signY + 80, 160, 160).Picture("kit/frames/round_violet");
        // Must stay a direct child of "Empty": the slot builders take the picture's parent as the
        // slot's EmptyLook.
        var picture = empty.Child("Picture").Rect(Anchor.Top, 0, -signY + 45 + 8, 90, 90).Picture("kit/icons/plus");
        return (picture, empty.Child("Text").Rect(Anchor.Top, 0, -textY + 60, 239, 120).Paragraph("", TextStyles.Label with { Size = 40 }));
    }

    /// <summary>
    /// The icon ends at 18 + 76 = 94, so the text starts at 100. It stays empty until
    /// TeamStats.Refresh fills it.
    /// </summary>
    static Label AddStatLabel(TemplateNode node, string icon, TextStyle style)
    {
        node.Well();
        node.Child("Icon").Rect(Anchor.Left, 18, 0, 76, 76).Picture(icon);
        return node.Child("Text").Fill(100, 0, 22, 4).Text("", style, TextAlign.Right);
    }

    static EmptySlotProfile EmptyProfile(TemplateNode node, string key) => new() { Avatar = node.Sprite("kit/icons/plus"), LocalizedID = key };

    /// <summary>Positions count from the upper left corner of the parent.</summary>
    static TemplateNode AddAt(TemplateNode parent, string name, float x, float y, float width, float height) =>
        parent.Child(name).Rect(Anchor.TopLeft, x, -y, width, height);
}
