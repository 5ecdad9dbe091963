/*
 * Shows how sprites and canvases are ordered when they overlap. Build creates the picture area,
 * four buttons and a row of cards with an animated planet passing through them, which runs by
 * itself. Opened then renders three planets with stars into the picture and attaches a handler to
 * each button. The two steps are joined by node names, so a name given in Build must match the one
 * that Opened and Interact look up.
 */
using Kestra.Vantrel.Sorting;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Sprites that are drawn in the order of their hierarchy, and exceptions to that order.</summary>
sealed class OrderPage : GalleryPage
{
    /// <summary>
    /// The position in this list matters: it sets the planet's place and the number of its stars
    /// picture, and the buttons address ember as 1 and frost as 2.
    /// </summary>
    static readonly string[] planets = ["bloom", "ember", "frost"];

    // Moves in front of all cards in one direction, and behind two of them in the other. The empty paths mean the animated object itself.
    static readonly StateMachine travellerMachine = new StateMachine("Passing card")
        .State("Passes", new Clip(4, loops: true)
            .Move("", (0, new Vector2(-230, 0)), (2, new Vector2(230, 0)), (4, new Vector2(-230, 0)))
            .Set<AnimatableSubCanvasSorter>("", static (sorter, order) => sorter.index = order, (0, 5), (2, 5, Ease.Step), (2.01f, 0, Ease.Step), (4, 0, Ease.Step)));

    public override string Name => "Drawing order";

    public override void Build(TemplateNode page)
    {
        page.Child("Film").Rect(Anchor.Top, 0, -220, 1041, 900).Add<RawImage>(image => image.CornerRadius = 40);
        // The first argument is the node name by which Opened finds the button, the last one is
        // only the caption.
        AddButton("Last", 0, "Rearmost to the front");
        AddButton("Number", 1, "Orange to the front");
        AddButton("Root", 2, "Group blue and stars");
        AddButton("Aside", 3, "Shift all planets");

        var cards = page.Child("Cards").Rect(Anchor.Top, 0, -1540, 1041, 560).Well();
        for (int i = 0; i < 3; i++)
        {
            // The cards get orders 0, 2 and 4. The traveller's index is 5 on its way to the right,
            // above them all, and 0 on its way back, below 2 and 4.
            int order = i * 2;
            var card = cards.Child("Card").Rect(Anchor.Center, -260 + i * 260, 0, 230, 380);
            card.Add<Canvas>(canvas => (canvas.OverridesSorting, canvas.SortingLayer, canvas.SortingOrder) = (true, (int)ScreenLayer.Screens, order));
            card.LightPanel();
            card.Child("Text").Fill(10, 0, 10, 8).Text($"Order {order}", TextStyles.Label with { Fill = Color.White });
        }
        var traveller = cards.Child("Traveller").Rect(Anchor.Center, 0, 0, 170, 170);
        traveller.Picture("kit/icons/planet_ember");
        // No sorting order is set here, because the state machine drives it through the index of
        // the sorter added next.
        traveller.Add<Canvas>(canvas => (canvas.OverridesSorting, canvas.SortingLayer) = (true, (int)ScreenLayer.Screens));
        traveller.Add<AnimatableSubCanvasSorter>();
        traveller.Add<Animator>(animator => animator.Machine = travellerMachine);
        page.Child("Hint").At(42, 2115, 1041, 60).Text("The planet passes in front of all cards and returns behind the last two", TextStyles.Small);

        // Two columns, filled row by row: index 3 lands at x 574, y 1330.
        void AddButton(string name, int index, string text) =>
            page.Child(name).At(42 + index % 2 * 532, 1150 + index / 2 * 180, 509, 150).Button(KitColor.Violet, text, size: 40);
    }

    public override void Opened(SceneObject page)
    {
        // The installer goes into the stage's own container, so sorted components are created
        // through stage.Services further down.
        var stage = RenderedStage.Open(page.Transform.Find("Film")!.Object.Get<RawImage>()!, static container => container.Install<ArtLayerSorterInstaller>());
        stage.Root.Add<SortingLayerProviderComponent>().UpdateValue(SortingLayers.Foreground);
        var group = stage.Root.CreateChild("Group");
        var planetArts = new List<SortedArt>();
        for (int i = 0; i < planets.Length; i++)
        {
            // The planets stand at x -2, 0 and 2, with the middle one raised by 1.2. At a size of
            // 4.2 they overlap, which makes their order visible.
            var planet = AddSorted("kit/icons/planet_" + planets[i], -2 + i * 2, i % 2 * 1.2f, 4.2f, group);
            planetArts.Add(planet);
            // The stars are children of their planet, so they move with it when the siblings are
            // reordered.
            AddSorted("kit/icons/stars_" + (i + 1), 0, -1.1f, 1.6f, planet.Object);
        }
        // The letter isn't part of the sorted hierarchy, but has a fixed order.
        stage.AddSprite("kit/icons/letter", 0, 2.6f, 1.4f).Object.Add<SetRendererOrder>(order => (order.sortingLayerName, order.sortingOrder) = ("Foreground", 100));
        var offsets = group.Add<TransformAggregator>();
        Vector3Lens? offset = null;

        // The group's direct children are just the three planets, so three clicks bring back the
        // first order.
        OnClicked("Last", () => group.Transform[0].SetAsLastSiblingWithCallbacks());
        // A suborder takes precedence over the place among the siblings.
        OnClicked("Number", () => planetArts[1].Subordering = planetArts[1].Subordering == 0 ? 5 : 0);
        // A root keeps the art below it together in the drawing order.
        OnClicked("Root", () =>
        {
            if (planetArts[2].Object.Get<SortedArtRoot>() is { } root) root.Destroy();
            else stage.Services.Instantiator.AddComponent<SortedArtRoot>(planetArts[2].Object);
        });
        OnClicked("Aside", () =>
        {
            // A null offset means that the group is not shifted. The lens is passed by reference,
            // and the next click can only shift again if flushing has set it back to null.
            if (offset == null) (offset = offsets.RequestLocalPositionOffset()).Data = new(1.2f, 0, 0);
            else LensUtilities.FlushLens(ref offset);
        });

        void OnClicked(string name, Action onClick) => page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += onClick;

        // The art goes on the renderer's own object, and the renderer must also be registered with
        // it.
        SortedArt AddSorted(string sprite, float x, float y, float size, SceneObject parent)
        {
            var renderer = stage.AddSprite(sprite, x, y, size, parent);
            var art = stage.Services.Instantiator.AddComponent<SortedArt>(renderer.Object);
            art.AddRenderer(renderer);
            return art;
        }
    }

    public override void Interact(SceneObject page)
    {
        // The clicks act through the handlers from Opened, which must have run before.
        foreach (string name in (ReadOnlySpan<string>)["Last", "Aside"]) page.Transform.Find(name)!.Object.Get<Button>()!.Click();
    }
}
