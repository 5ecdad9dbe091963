/*
 * Simulates screens of several shapes inside one page: three buttons resize a nested canvas, and
 * the components below it adapt. Opened adds a second canvas with a card that is scaled by the
 * display's physical height. The switches activate nodes that carry input components;
 * LargeDragThreshold and MultiTouch change the shared event system when activated, and put back
 * what they found when deactivated. Five TouchDot components, one for each finger index, mark the
 * touches meanwhile.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.App.Debug;

/// <summary>A small screen that can take unusual shapes, with every component that adapts to a screen's size. The amber frame always touches the screen's edges.</summary>
sealed class SizesPage : GalleryPage
{
    /// <summary>
    /// Used both for the size of a dot and for centring it in TouchDot, so the two can't drift
    /// apart.
    /// </summary>
    const float DotSize = 130;

    /// <summary>
    /// The shapes share a height of 1000, so the width follows from the ratio: 1000 * 9 / 16 =
    /// 562.5, cut to 562. The names serve as button texts and as node names, and Interact looks for
    /// "9 : 20".
    /// </summary>
    static readonly (string Name, float Width, float Height)[] shapes = [("9 : 20", 450, 1000), ("9 : 16", 562, 1000), ("3 : 4", 750, 1000)];

    public override string Name => "Screen sizes";

    public override void Build(TemplateNode page)
    {
        // The screen starts with the size of "3 : 4", so that button shows a change only after
        // another one was pressed.
        var screen = page.Child("Screen").At(187, 220, 750, 1000).Centered();
        screen.Child("Ground").Fill(12, 12, 12, 12).Flat(Color.FromHex("#241457"));
        screen.Add<Canvas>();
        var listener = screen.Add<ListenerTest>();
        AddFrame("Whole", Palette.Amber).Add<ForceScreenSize>();
        var row = screen.Child("Row").Fill();
        row.Row(0).ControlsHeight = true;
        var area = row.Child("Wish").Rect(Anchor.Center, 0, 0, 0, 0);
        // Takes the small screen's canvas, not the one of the page around it.
        area.Add<FullScreenPreferredSize>(size => size.canvas = screen.Object.Get<Canvas>()!);
        area.Child("Corner").Rect(Anchor.BottomRight, -24, 24, 90, 90).Picture("kit/icons/arrow_up");

        var picture = screen.Child("Picture").Rect(Anchor.Center, 0, 40, 300, 300);
        var poster = picture.Child("Poster").Fill();
        var image = poster.Picture("kit/posters/lagoon_postcard", keepsShape: false);
        var fitter = poster.Add<AspectFitter>();
        poster.Add<AssignAspectRatioBasedOnImage>(shape => (shape.Image, shape.AspectRatioFitter) = (image, fitter));
        var sizes = screen.Child("Sizes").Strip(Anchor.Bottom, 60, 140, 40, 40).Text("", TextStyles.Small);
        // The handler captures this counter, so it keeps counting for as long as the listener
        // exists. The label stays empty until a first change is reported.
        int changes = 0;
        listener.OnRectTransformDimensionsChanged += () => sizes.Text = $"Size changes: {++changes}. Now {screen.UIRect.Rect.Width:0} x {screen.UIRect.Rect.Height:0}";

        for (int i = 0; i < shapes.Length; i++)
        {
            var (name, width, height) = shapes[i];
            // Three buttons of 331 at steps of 355 leave gaps of 24 and end at 752 + 331 = 1083,
            // the right edge of the panel below.
            page.Child(name).At(42 + i * 355, 1250, 331, 130).Button(KitColor.Violet, name, size: 46).OnClick += () =>
            {
                // The new size has to be set first, because the frame is fitted to it by the next
                // call.
                screen.UIRect.SizeDelta = new(width, height);
                screen.Object.GetInChildren<ForceScreenSize>()!.UpdateToScreenSize();
            };
        }

        page.Child("Panel").At(42, 1405, 1041, 330).Panel();
        // The config forbids several fingers unless its multiTouchActive is set.
        AddSwitch("Ignore all but one finger", 1420).Add<MultiTouchConfig>(config => config.priority = 10);
        AddSwitch("Begin drags later", 1520).Add<LargeDragThreshold>();
        AddSwitch("All fingers can press buttons", 1620).Add<MultiTouch>();
        page.Child("Hint").At(42, 1745, 1041, 60).Text("Each finger is marked. The amber frame must always fit the screen", TextStyles.Small);
        for (int i = 0; i < 5; i++)
        {
            // A for loop has one i for all its lambdas, so each dot gets a copy that later steps
            // of the loop can't change.
            int finger = i;
            // Anchored to the bottom left, because TouchDot calculates its position from that
            // corner.
            page.Child("Dot").Rect(Anchor.BottomLeft, 0, 0, DotSize, DotSize).Picture("kit/frames/mount").Object.Add<TouchDot>(dot => dot.Finger = finger);
        }

        TemplateNode AddFrame(string name, Color color)
        {
            var frame = screen.Child(name).Rect(Anchor.Center, 0, 0, 100, 100);
            frame.Frame("kit/frames/highlight").Color = color;
            return frame;
        }

        // Returns a node that is active while the switch is on.
        TemplateNode AddSwitch(string name, float y)
        {
            page.Child("Name").At(90, y, 700, 92).Text(name, TextStyles.Label, TextAlign.Left);
            // Created inactive, so that the component which the caller adds has no effect before
            // the switch is turned on.
            var node = page.Child(name, active: false);
            page.Child("Toggle").At(880, y, 156, 92).Toggle().OnChanged += node.Object.SetActive;
            return node;
        }
    }

    public override void Opened(SceneObject page) => AddScaledCard(page);

    public override void Interact(SceneObject page) => page.Transform.Find("9 : 20")!.Object.Get<Button>()!.Click();

    /// <summary>Adds a card on a separate screen, whose scale depends on the real height of the display.</summary>
    static void AddScaledCard(SceneObject page)
    {
        var root = new TemplateNode(page.Scene!.Create("Scaled"), "gallery/sizes", page.World.Resources).Canvas(ScreenLayer.Screens);
        // The curve is a straight line between its two points, so a display 7.5 inches high,
        // midway between them, gets a scale of 1.
        root.Add<SlidingCanvasScaler>(scaler =>
        {
            scaler.referenceResolution = new(ScreenInfo.CanvasWidth, ScreenInfo.ReferenceHeight);
            // Enlarges the screen on displays of 3 inches, and reduces it on those of 12 inches.
            scaler.scaleFactorCurve = new() { ScaleFactorByHeightInches = Curve.Line(3, 1.15f, 12, .85f) };
        });
        var card = root.Child("Card").Rect(Anchor.Bottom, 0, 90, 900, 300).LightPanel();
        var lines = card.Child("Lines").Fill();
        lines.Column(10, Alignment.MiddleCenter);
        lines.Child("Name").PreferredSize(840, 70).Text("This card is larger on small displays", TextStyles.Label with { Fill = Color.White });
        // The card's root is created in the scene and not below the page, so PageWindow has to be
        // told about it.
        page.Add<PageWindow>(window => window.Window = root.Object);
    }

    /// <summary>While active, sets the drag threshold to 5 % of the screen's diagonal.</summary>
    sealed class LargeDragThreshold : Component
    {
        /// <summary>
        /// The threshold found at the latest activation, which Deactivated writes back.
        /// </summary>
        int originalThreshold;

        protected override void Activated()
        {
            var events = EventSystem.Current!;
            // Has to be read before the component below is added, since that one replaces the
            // value.
            originalThreshold = events.DragThreshold;
            // In spite of its name, the value is a fraction of the diagonal.
            events.Object.Add<ScreenSizeDragThreshold>(threshold => threshold.ThresholdInInches = .05f);
        }

        protected override void Deactivated()
        {
            // The event system can be gone before this component, for example when the whole scene
            // ends, and then there is nothing to restore.
            if (EventSystem.Current is not { } events) return;
            events.Object.Get<ScreenSizeDragThreshold>()?.Destroy();
            // Written after the component was told to go, so that the saved value is the one that
            // remains.
            events.DragThreshold = originalThreshold;
        }
    }

    /// <summary>While active, every finger can press widgets, not only the first one.</summary>
    sealed class MultiTouch : Component
    {
        /// <summary>
        /// Unset until the first activation. Deactivated relies on it, which works because an
        /// activation comes first.
        /// </summary>
        InputModule originalModule = null!;

        protected override void Activated()
        {
            var events = EventSystem.Current!.Object;
            originalModule = events.Get<InputModule>()!;
            // Disabled instead of destroyed, so that the same module can take over again with its
            // settings. Left enabled, it would handle touches beside the TouchModule.
            originalModule.Enabled = false;
            events.Add<TouchModule>();
        }

        protected override void Deactivated()
        {
            // If the module was destroyed together with the event system, its object can't be used
            // any more and needs no restoring.
            if (!originalModule.IsAlive()) return;
            originalModule.Object.Get<TouchModule>()?.Destroy();
            originalModule.Enabled = true;
        }
    }

    /// <summary>Marks the position of one finger while it touches the screen.</summary>
    sealed class TouchDot : Component
    {
        public int Finger;

        protected override void Frame()
        {
            var touches = World.Input.Touches;
            bool isTouching = Finger < touches.Count;
            // An unused dot is made transparent and not deactivated, because an inactive object
            // would get no more frames in which to reappear. With two touches, dots 0 and 1 are
            // visible and 2 to 4 are not.
            Get<Image>()!.Color = Color.White.WithAlpha(isTouching ? .9f : 0);
            // Converts pixels to canvas units and moves back by half a dot. At 2 pixels per unit,
            // a touch at (400, 600) becomes (200, 300), and the dot goes to (135, 235), which puts
            // its middle under the finger.
            if (isTouching) ((UIRect)Transform).AnchoredPosition = touches[Finger].Position / Object.GetInParents<Canvas>()!.PixelsPerUnit - new Vector2(DotSize / 2);
        }
    }
}
