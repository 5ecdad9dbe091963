/*
 * Combines a paged scroll view, cards that can be picked up, and two tiles that react to drags.
 * Build puts the scroll components, the Carrier and the Installer on one object, and the Installer
 * binds them for injection. A touch node above the cards passes pointer events on, and the
 * Carrier's answers decide whether a card is held. Opened must initialize the pagination before
 * Interact can choose a column.
 */
using Vell.Game.Menu;
using Vell.Game.Scripting;

namespace Vell.App.Debug;

/// <summary>Pages that are turned by a swipe, cards that are lifted by a long press, and components that are notified of drags.</summary>
sealed class DragsPage : GalleryPage
{
    const float Width = 1041, Height = 900;

    static readonly string[] aliens = ["quillix", "lumbell", "bolgrum", "rhamok"];

    public override string Name => "Swipes and drags";

    public override void Build(TemplateNode page)
    {
        var view = page.Child("View").StretchingArea(42, 220, Width, Height).Well();
        view.Add<ObjectContext>();
        view.Add<RectMask>();
        // One view width per alien: 4 * 1041 = 4164 units.
        var content = view.Child("Content").Rect(Anchor.Center, 0, 0, Width * aliens.Length, Height);
        var carrier = view.Add<Carrier>();
        for (int i = 0; i < aliens.Length; i++)
        {
            // The offset of 320 plus half the card's width is 520, about the middle of a page of
            // 1041. Card 2 starts at 2 * 1041 + 320 = 2402.
            var card = content.Child("Card").Rect(Anchor.Left, i * Width + 320, 30, 400, 520).Centered();
            // The Carrier searches this list for the card under the finger, so a card left out
            // could not be lifted.
            carrier.Cards.Add(card.UIRect);
            var fighter = card.Card(tier: i + 1, stars: i + 1, $"Page {i + 1}").Window.Child("Fighter").Rect(Anchor.Bottom, 0, 30);
            fighter.Add<SkeletonGraphic>(graphic => (graphic.Data, graphic.Scale) = (page.Resources.Load<SkeletonData>("fighters/" + aliens[i]), .8f));
        }
        var agent = view.Add<ScrollAgent>();
        var pagination = view.Add<ScrollAgentPaginationController>();
        view.Add<ScrollAgentUIController>();
        view.Add<ScrollAgentFacade>(facade => (facade.ScrollAgent, facade.PaginationController) = (agent, pagination));
        // InstallBindings fetches the agent, the pagination controller and the carrier from its
        // own object, so the Installer has to be on the view with them.
        view.Add<Installer>(installer => installer.Content = content.UIRect);

        var dots = page.Child("Dots").At(42, 1140, Width, 60);
        dots.Row(24);
        var dot = dots.Child("Dot").PreferredSize(40, 40).Picture("kit/icons/dot_full");
        dots.Add<PaginationDotsController>(controller =>
            (controller.dotTemplate, controller.paginationController, controller.activeColour, controller.inactiveColour) = (dot, pagination, Color.White, Color.FromHex("#8A7ABF")));

        // This node covers the view and decides whether a finger scrolls the pages or moves a card.
        var touch = view.Child("Touch").Fill();
        touch.Add<TouchArea>();
        touch.Add<ScrollAgentDragPasser>();
        var status = page.Child("Line").At(42, 1230, Width, 80).Text("Swipe to turn the page, press long to lift a card", TextStyles.Label);
        touch.Add<ScrollRectReporter>(reporter => (reporter.onDragBegin, reporter.onDragEnd) = (CreateDispatcher("A drag has begun"), CreateDispatcher("The drag has ended")));

        AddTile("Begin", 42, "Turns red when a drag begins here").Add<OnDragBeginDispatcher>();
        AddTile("End", 574, "Turns red when a drag from here ends").Add<OnDragEndDispatcher>();

        // Gives each dispatcher a node of its own, named after the text, and writes that text to
        // the status line when it fires.
        BaseDispatcher CreateDispatcher(string text)
        {
            var dispatcher = page.Child(text).Add<BaseDispatcher>();
            dispatcher.OnDispatch += () => status.Text = text;
            return dispatcher;
        }

        // Returns the tile so that the caller can add the drag dispatcher to the same object as
        // the colour response.
        TemplateNode AddTile(string name, float x, string text)
        {
            var tile = page.Child(name).At(x, 1400, 509, 300).LightPanel();
            tile.Child("Touch").Fill().Add<TouchArea>();
            tile.Child("Text").Fill(30, 170, 30, 20).Text(text, TextStyles.Small);
            var lamp = tile.Child("Lamp").Rect(Anchor.Top, 0, -30, 120, 120).Picture("kit/icons/dot_full");
            tile.Add<OnActionSetImageColour>(response => (response.Image, response.Color) = (lamp, Palette.Coral));
            return tile;
        }
    }

    public override void Opened(SceneObject page)
    {
        var pagination = page.GetInChildren<ScrollAgentFacade>()!.PaginationController!;
        pagination.Initialize();
        // The column count has to match the number of cards laid out in Build, so both come from
        // the aliens array.
        pagination.Reconfigure(new(columns: aliens.Length, allowMultipageSkips: false), snapTo: true);
    }

    public override void Interact(SceneObject page) => page.GetInChildren<ScrollAgentFacade>()!.PaginationController!.SetActiveColumn(2, snapTo: true);

    sealed class Installer : InstallerComponent
    {
        public UIRect Content = null!;

        public override void InstallBindings()
        {
            // Three bindings share the type UIRect, so the identifiers tell them apart. The
            // content is bound under two of them, because it is also the grid's content.
            Container.Bind<UIRect>().ToInstance((UIRect)Transform).Id("viewport");
            Container.Bind<UIRect>().ToInstance(Content).Id("content");
            Container.Bind<UIRect>().ToInstance(Content).Id("gridcontent");
            Container.Bind<IScrollAgentConfigurationService>().ToInstance(
                new ScrollAgentConfigurationService { PermitVerticalLock = true, PermitZooming = false, TranslationDeceleration = 4000 });
            Container.Bind<IScrollAgentCoordinateService>().To<CoordinateServiceScrollRect>().Single();
            Container.Bind<ScrollAgent>().ToInstance(Object.Get<ScrollAgent>()!);
            Container.Bind<IPaginationService>().ToInstance(Object.Get<ScrollAgentPaginationController>()!);
            Container.Bind<IScrollAgentDragPasserDelegate>().ToInstance(Object.Get<Carrier>()!);
        }
    }

    /// <summary>Lets a long press pick up the card below the finger.</summary>
    sealed class Carrier : Component, IScrollAgentDragPasserDelegate
    {
        public readonly List<UIRect> Cards = [];

        /// <summary>
        /// Null means that no card is held. The methods below test this, and homePosition has a
        /// meaning only while it is set.
        /// </summary>
        UIRect? lifted;
        Vector2 homePosition;

        /// <summary>
        /// Refuses a new hold while a card is still up, which would otherwise overwrite
        /// homePosition and lose the first card's place.
        /// </summary>
        public bool TryBeginHold(PointerEvent e) => lifted == null;

        public bool TryLongHold(PointerEvent e)
        {
            // LocalPoint may give null, which counts as no match. When no card is hit, lifted
            // stays null, so TryBeginDrag refuses too.
            lifted = Cards.Find(card => card.LocalPoint(e.Position, Camera.Main!) is { } point && card.Rect.Contains(point));
            if (lifted == null) return false;
            homePosition = lifted.AnchoredPosition;
            lifted.LocalScale = new(1.12f);
            return true;
        }

        public bool TryBeginDrag(PointerEvent e) => lifted != null;
        /// <summary>
        /// Needs a lifted card, which TryBeginDrag checks. The division turns pixels into canvas
        /// units: at 1.5 pixels per unit, 30 pixels move the card by 20.
        /// </summary>
        public void Drag(PointerEvent e) => lifted!.AnchoredPosition += e.Delta / Object.GetInParents<Canvas>()!.PixelsPerUnit;
        public void EndDragWithPointerUp(PointerEvent e) => PutBack();
        public void EndHoldWithPointerUp(PointerEvent e) => PutBack();
        public void CancelHoldDueToAgentDrag(PointerEvent e) => PutBack();
        public void OnAgentInitializePotentialDrag(PointerEvent e) { }

        /// <summary>
        /// Shared by the three ways in which a hold can end. A second call does nothing, because
        /// lifted is null by then.
        /// </summary>
        void PutBack()
        {
            if (lifted != null) (lifted.AnchoredPosition, lifted.LocalScale) = (homePosition, Vector3.One);
            lifted = null;
        }
    }
}
