/*
 * Builds the templates for the shop's list: cards for offers, notices, sections with a header,
 * rows of small cards and framed pairs of pictures. AllArt loads the others by path, so its names
 * must match those in the Template attributes. Offers and notices start with Entry, which makes
 * the card, its animator and the ShopPurchasableButton; the caller then adds content and assigns
 * its labels to that button. Methods that serve several paths read the variant from the path's
 * text. The state machines at the top are shared by the animators and address children by name,
 * such as "Card" and "Header".
 */
using Vantrel.Shop;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Shop;

/// <summary>Templates of everything in the shop's list.</summary>
static class ShopEntryTemplates
{
    /// <summary>
    /// Gives "Prefabs/UI/Shop/Art". Both parts are constants, as attributes accept nothing else,
    /// and so their order of declaration doesn't matter.
    /// </summary>
    public const string Art = Folder + "Art";
    const string Folder = "Prefabs/UI/Shop/";
    const float Width = 1057;

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine entry = new StateMachine("Shop entry")
        .Bool(ShopPurchasableButton.IsShown).Bool(ShopPurchasableButton.IsUsable, value: true)
        .State(ShopPurchasableButton.Off, new Clip(1).Fade("Card", (0, 0)).Scale("Card", (0, .8f)).Set<CanvasGroup>("Card", TakeTouches, (0, 0)))
        .State(ShopPurchasableButton.Idle, new Clip(1).Fade("Card", (0, 1)).Scale("Card", (0, 1)).Set<CanvasGroup>("Card", TakeTouches, (0, 1)))
        .State("Pops", new Clip(.24f).Fade("Card", (0, 0), (.12f, 1)).Scale("Card", (0, .8f), (.24f, 1, Ease.Back)).Set<CanvasGroup>("Card", TakeTouches, (0, 0)))
        .Transition(ShopPurchasableButton.Off, "Pops", duration: 0, Condition.True(ShopPurchasableButton.IsShown))
        .Transition("Pops", ShopPurchasableButton.Idle, duration: 0, Condition.Played())
        .Transition("Pops", ShopPurchasableButton.Off, duration: .1f, Condition.False(ShopPurchasableButton.IsShown))
        .Transition(ShopPurchasableButton.Idle, ShopPurchasableButton.Off, duration: .12f, Condition.False(ShopPurchasableButton.IsShown))
        .NextLayer()
        .State("Usable", new Clip(1).Set<CanvasGroup>("", Allow, (0, 1)))
        .State("Unusable", new Clip(1).Set<CanvasGroup>("", Allow, (0, 0)))
        .Transition("Usable", "Unusable", duration: 0, Condition.False(ShopPurchasableButton.IsUsable))
        .Transition("Unusable", "Usable", duration: 0, Condition.True(ShopPurchasableButton.IsUsable));

    /// <summary>Appears with a delay, because most lists have arrived before anybody could read the notice.</summary>
    static readonly StateMachine patientEntry = new StateMachine("Shop entry while loading")
        .Bool(ShopPurchasableButton.IsShown)
        .State(ShopPurchasableButton.Off, new Clip(1).Fade("Card", (0, 0)))
        .State(ShopPurchasableButton.Idle, new Clip(.52f).Fade("Card", (0, 0), (.4f, 0), (.52f, 1)))
        .Transition(ShopPurchasableButton.Off, ShopPurchasableButton.Idle, duration: .1f, Condition.True(ShopPurchasableButton.IsShown))
        .Transition(ShopPurchasableButton.Idle, ShopPurchasableButton.Off, duration: .12f, Condition.False(ShopPurchasableButton.IsShown));

    /// <summary>
    /// Animates the header alone; the entries in the section have animators of their own. The
    /// section has no usable state, so there is just one layer.
    /// </summary>
    static readonly StateMachine section = new StateMachine("Shop section")
        .Bool(ShopPurchasableButton.IsShown)
        .State(ShopPurchasableButton.Off, new Clip(1).Fade("Header", (0, 0)).Scale("Header", (0, .9f)))
        .State(ShopPurchasableButton.Idle, new Clip(1).Fade("Header", (0, 1)).Scale("Header", (0, 1)))
        .Transition(ShopPurchasableButton.Off, ShopPurchasableButton.Idle, duration: .16f, Condition.True(ShopPurchasableButton.IsShown))
        .Transition(ShopPurchasableButton.Idle, ShopPurchasableButton.Off, duration: .12f, Condition.False(ShopPurchasableButton.IsShown));

    /// <summary>The configuration that refers to all other templates.</summary>
    [Template(Art)]
    static void AllArt(TemplateNode node)
    {
        // Load("Small") loads "Prefabs/UI/Shop/Small". A template that is renamed must be renamed
        // here too.
        SceneObject Load(string name) => node.Resources.Load<SceneObject>(Folder + name);
        node.Add<StandardShopArtInstaller>(art =>
        {
            art.PurchaseButtonTemplateConfiguration = new() { Regular = Load("Regular"), Small = Load("Small"), HighlightedSmall = Load("SmallHighlighted") };
            art.RewardedButtonTemplateConfiguration =
                new() { Regular = Load("RegularRewarded"), Small = Load("SmallRewarded"), HighlightedSmall = Load("SmallRewardedHighlighted") };
            // Banners come in one size, so only Regular is set.
            art.BannerButtonTemplateConfiguration = new() { Regular = Load("Banner") };
            (art.LoadingButtonTemplate, art.ConnectionProblemTemplate) = (Load("Loading"), Load("ConnectionProblem"));
            (art.CategoryContainer, art.MinorContentContainer) = (Load("Section"), Load("Row"));
        });
    }

    /// <summary>
    /// One method builds four variants. "SmallRewardedHighlighted" contains "Rewarded", which
    /// selects the frames for rewarded offers, and ends with "Highlighted", for which Entry adds
    /// the highlight.
    /// </summary>
    [Template(Folder + "Small"), Template(Folder + "SmallHighlighted"), Template(Folder + "SmallRewarded"), Template(Folder + "SmallRewardedHighlighted")]
    static void Small(TemplateNode node)
    {
        bool isRewarded = node.TemplatePath.Contains("Rewarded");
        // The size equals that of the places in Row, which hold cards of 340 by 510.
        var card = Entry(node.Rect(Anchor.Center, 0, 0, 340, 510), node.TemplatePath, out var button);
        // The frame for offers that aren't rewarded is also the card sprite that Price lists for
        // real money, so such a card already has the right look before PriceLook runs.
        var frame = card.Frame(isRewarded ? "kit/frames/card_tier3" : "kit/frames/card_tier4");
        card.Child("Glow").Rect(Anchor.TopLeft, 30, -40, 280, 280).Picture("kit/fx/glow_white").Color = Color.White.WithAlpha(.4f);
        button.PurchaseAvatarSlot = card.Child("Icon").Rect(Anchor.TopLeft, 55, -72, 230, 220).UIRect;
        button.PurchasableTitleText = card.Child("Title").Rect(Anchor.TopLeft, 30, -290, 280, 80).Text("", TextStyles.Display(38));
        // The card's frame is passed along so that PriceLook can recolour it together with the
        // price.
        Price(card.Child("Price").Rect(Anchor.TopLeft, 12, -372, 316, 126), button, isRewarded, frame);
        // Children at the top go down with a negative y, so 26 lets the badge stick out above the
        // card's edge.
        Badge(card.Child("Badge").Rect(Anchor.TopLeft, 60, 26, 220, 76), button);
    }

    [Template(Folder + "Regular"), Template(Folder + "RegularRewarded")]
    static void Regular(TemplateNode node)
    {
        bool isRewarded = node.TemplatePath.Contains("Rewarded");
        // The width is that of the whole list. The icon ends at 40 + 280 = 320, and the texts
        // start at 350 to stay clear of it.
        var card = Entry(node.PreferredSize(Width, 330), node.TemplatePath, out var button);
        card.Panel();
        card.Child("Glow").Rect(Anchor.Left, 0, 0, 360, 360).Picture("kit/fx/glow_amber").Color = Color.White.WithAlpha(.6f);
        button.PurchaseAvatarSlot = card.Child("Icon").Rect(Anchor.Left, 40, 0, 280, 280).UIRect;
        button.PurchasableTitleText = card.Child("Title").Rect(Anchor.TopLeft, 350, -26, 670, 76).Text("", TextStyles.Display(56) with { Fill = TextStyles.TitleGold }, TextAlign.Left);
        button.PurchasableDescriptionText = card.Child("Text").Rect(Anchor.TopLeft, 350, -102, 670, 84).Text("", TextStyles.Body with { Size = 34 }, TextAlign.Left);
        button.PurchasableDescriptionText.Wrap = true;
        // The price's left edge is at 1057 - 36 - 400 = 621 and the badge ends at 350 + 230 = 580,
        // so the two don't meet. There is no card frame to recolour, because this card has a panel
        // instead.
        Price(card.Child("Price").Rect(Anchor.BottomRight, -36, 14, 400, 126), button, isRewarded, cardFrame: null);
        Badge(card.Child("Badge").Rect(Anchor.BottomLeft, 350, 38, 230, 76), button);
    }

    [Template(Folder + "Banner")]
    static void Banner(TemplateNode node)
    {
        var card = Entry(node.PreferredSize(Width, 520), node.TemplatePath, out var button);
        card.Panel();
        var picture = card.Child("Banner").Fill(16, 16, 16, 18);
        // Keeps the banner's picture within the margins, so that it can't cover the panel's
        // border.
        picture.Add<RectMask>();
        picture.Add<BannerPlace>(place => place.HasTitle = true);
        button.BannerParent = picture.UIRect;
        // The banner only advertises the offer; the title says what the player gets.
        button.PurchasableTitleText = card.Child("Title").Rect(Anchor.TopLeft, 581, -292, 440, 76).Text("", TextStyles.Display(56) with { Fill = TextStyles.TitleGold });
        // There is no rewarded variant of the banner, so the price always gets a PriceLook.
        Price(card.Child("Price").Rect(Anchor.TopLeft, 601, -374, 400, 126), button, isRewarded: false, cardFrame: null);
        // Moves along while the player scrolls past a part of the banner, so that the badge stays in view.
        var top = card.Child("Top").Rect(Anchor.Top, 0, 0, Width, 252);
        // Within this method, the local entry hides the state machine of the same name.
        var (entry, edge) = (button, top.UIRect);
        // Moves the strip "Top" and not the badge itself, which keeps its offset and its tilt
        // inside the strip.
        node.Add<PositionTransformWithinViewport>(positioner => (positioner.ToPosition, positioner.shopPurchasableButton) = (edge, entry));
        var badge = top.Child("Badge").Rect(Anchor.TopLeft, 12, -8, 236, 236).Centered();
        badge.UIRect.LocalEulerAngles = new(0, 0, 8);
        badge.Picture("kit/fx/impact");
        button.FeaturedLabel = badge.Child("Text").Fill(36, 60, 36, 60).Text("", TextStyles.Display(42));
        // Refers to the whole badge, so that the picture and its text appear and disappear
        // together.
        button.FeaturedComp = badge.Object;
    }

    [Template(Folder + "Loading"), Template(Folder + "ConnectionProblem")]
    static void Notice(TemplateNode node)
    {
        // True for "Prefabs/UI/Shop/Loading" and false for the notice about the connection, the
        // only other path here.
        bool isLoading = node.TemplatePath.EndsWith("Loading", StringComparison.Ordinal);
        const float Height = 220;
        var card = Entry(node.PreferredSize(Width, Height), node.TemplatePath, out var button);
        // Otherwise new entries below this one would squeeze it until the list has grown.
        node.Object.Get<LayoutElement>()!.MinHeight = Height;
        card.Panel();
        var icon = card.Child("Icon").Rect(Anchor.Left, 60, 0, 110, 110).Centered();
        icon.Picture(isLoading ? "kit/icons/sync" : "kit/icons/insecure");
        if (isLoading)
        {
            icon.Add<Spin>(spin => spin.DegreesPerSecond = -300);
            // Replaces the machine that Entry has assigned. With this one the card stays invisible
            // for .4 seconds and is opaque after .52. It lacks the parameter IsUsable and doesn't
            // switch touches. The notice about the connection keeps the usual machine and pops up
            // at once.
            button.Animator.Machine = patientEntry;
        }
        // The title and the description share a label.
        var text = card.Child("Text").Fill(210, 20, 60, 24).Text("", TextStyles.OnPicture, TextAlign.Left);
        text.Wrap = true;
        // Whichever of the two texts is assigned last is the one that shows.
        button.PurchasableTitleText = button.PurchasableDescriptionText = text;
    }

    [Template(Folder + "Section")]
    static void Section(TemplateNode node)
    {
        node.Size(Width, 100).Column(30);
        var header = node.Child("Header").Centered();
        header.Column(0);
        // The section's clips fade "Header" through this group.
        header.Add<CanvasGroup>();
        var title = header.Child("Title").PreferredSize(Width - 52, 66);
        var line = header.Child("Line").PreferredSize(Width - 52, 46);
        // A column places its children in the order of their creation: first the header, then the
        // major entries, then the minor ones.
        var major = Entries("Major", 30);
        var minor = Entries("Minor", 40);
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (section, true));
        node.Add<ShopPanelCategoryComp>(category =>
        {
            category.HeaderTitleText = title.Text("", TextStyles.Display(52), TextAlign.Left);
            category.HeaderTitleText.UpperCase = true;
            category.HeaderDescriptionText = line.Text("", TextStyles.Label with { Size = 34 }, TextAlign.Left);
            (category.HeaderTitleAndDescriptionComp, category.HeaderTitleComp, category.HeaderDescriptionComp) = (header.Object, title.Object, line.Object);
            (category.MajorContentContainer, category.MinorContentParent) = (major, minor);
            // The parameter and the states are found by name in the machine of this animator, so
            // the names must exist in the field section. The initial state and the hidden one are
            // both Off, so a section starts out invisible.
            category.ShowSelfParameter = new() { Parent = animator, Name = ShopPurchasableButton.IsShown };
            category.InitialState = new() { Parent = animator, StateName = ShopPurchasableButton.Off };
            category.HiddenSelfState = new() { Parent = animator, StateName = ShopPurchasableButton.Off };
            category.ShownSelfState = new() { Parent = animator, StateName = ShopPurchasableButton.Idle };
        });

        UIRect Entries(string name, float spacing)
        {
            var entries = node.Child(name);
            entries.Column(spacing);
            return entries.UIRect;
        }
    }

    [Template(Folder + "Row")]
    static void Row(TemplateNode node)
    {
        // Three places of 340 with gaps of 12 start at 0, 352 and 704. The last one ends at 704 +
        // 340 = 1044, the width of the row.
        node.PreferredSize(1044, 510);
        node.Add<ShopMinorContentContainer>(row => row.ContentContainers =
            [.. Enumerable.Range(0, 3).Select(i => node.Child("Place").Rect(Anchor.TopLeft, i * 352, 0, 340, 510).UIRect)]);
    }

    [Template(PairPicture.Template)]
    static void Pair(TemplateNode node)
    {
        node.Fill();
        // The second frame is created before the first, so the first is drawn over it where they
        // overlap. In a parent of 230 by 220, like the icon of a small card, the second spans 108
        // to 264 across and the first -34 to 122, an overlap of 14.
        var second = Framed(Anchor.TopRight, 34, 26);
        var first = Framed(Anchor.BottomLeft, -34, -8);
        node.Add<PairPicture>(pair => (pair.first, pair.second) = (first, second));

        // Returns the inner area and not the frame, so that a picture placed there leaves the
        // frame's border visible.
        UIRect Framed(Anchor corner, float x, float y) => node.Child("Frame").Rect(corner, x, y, 156, 156).Well().Child("Picture").Fill(9, 7, 9, 9).UIRect;
    }

    /// <summary>Builds the common parts of an entry, without any content.</summary>
    static TemplateNode Entry(TemplateNode node, string path, out ShopPurchasableButton button)
    {
        // This group is for the second layer of the machine, which dims and disables the entry as
        // a whole. The card's own group is for the first layer, which fades it and blocks touches.
        // With a single group, the layers would share one object.
        node.Add<CanvasGroup>();
        // The clips scale the card and not the root, whose size the list uses for its layout.
        // Centred, it grows from its middle.
        var card = node.Child("Card").Fill().Centered();
        card.Add<CanvasGroup>();
        if (path.EndsWith("Highlighted", StringComparison.Ordinal)) card.Highlight();
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (entry, true));
        var cardButton = card.Add<Button>().Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2);
        // A lambda can't capture the out parameter, so the component is filled through the
        // lambda's own parameter, which is named like the state machine used above. The
        // highlighted rectangle is the card until Price replaces it; notices have no price and
        // keep the card.
        button = node.Add<ShopPurchasableButton>(entry => (entry.Animator, entry.Button, entry.buttonHighlightRect) = (animator, cardButton, card.UIRect));
        return card;
    }

    /// <summary>
    /// Turns the node into the price of an entry and registers it with the button, which must come
    /// from Entry. A rewarded offer keeps its coral frame for good, while others get a PriceLook
    /// that follows the kind of payment.
    /// </summary>
    static void Price(TemplateNode node, ShopPurchasableButton button, bool isRewarded, Image? cardFrame)
    {
        var frame = node.Frame(isRewarded ? "kit/frames/button_coral" : "kit/frames/button_teal");
        // The price is no button of its own: touches pass through its frame to the button on the
        // card.
        frame.RaycastTarget = false;
        var text = node.Child("Text").Fill(20, 0, 20, 14).ButtonText("", 46);
        // The tutorial's finger now points at the price instead of the whole card.
        (button.PurchasablePriceComp, button.PurchasablePriceText, button.buttonHighlightRect) = (node.Object, text, node.UIRect);
        if (isRewarded) return;
        node.Add<PriceLook>(look =>
        {
            (look.Entry, look.PriceFrame, look.CardFrame) = (button, frame, cardFrame);
            // PriceLook takes the first sprite for the price and the second for the card, so the
            // order matters in both arrays. Without a card frame the second stays unused.
            look.Money = [node.Sprite("kit/frames/button_teal"), node.Sprite("kit/frames/card_tier4")];
            look.Currency = [node.Sprite("kit/frames/button_violet"), node.Sprite("kit/frames/card_tier5")];
        });
    }

    /// <summary>
    /// Makes the small ribbon for featured offers. Banner builds a larger one itself and assigns
    /// the same two members.
    /// </summary>
    static void Badge(TemplateNode node, ShopPurchasableButton button)
    {
        node.Frame("kit/frames/button_coral", cornerScale: .5f).RaycastTarget = false;
        button.FeaturedLabel = node.Child("Text").Fill(14, 0, 14, 8).ButtonText("", 32);
        button.FeaturedComp = node.Object;
    }

    // Clips can only animate numbers, so the two switches below are on if the number is above one half.

    static void TakeTouches(CanvasGroup group, float amount) => group.BlocksRaycasts = amount > .5f;

    /// <summary>
    /// The clips use this with the path "", hence on the root's group. An amount of 1 enables the
    /// entry and shows its own colours; 0 disables it and tints it.
    /// </summary>
    static void Allow(CanvasGroup group, float amount) =>
        (group.Interactable, group.Tint) = (amount > .5f, amount > .5f ? Color.White : Color.FromHex("#8A84B0"));
}
