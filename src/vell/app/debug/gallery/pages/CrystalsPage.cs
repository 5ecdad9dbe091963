/*
 * Shows the loot entries of the database as avatars in a grid and plays their opening animation on
 * a click. Build makes the canvas with its depth sorter, Opened creates one avatar per entry in
 * cells from AddCell, and the click handler keeps the list of avatars to animate them. Interact
 * clicks that button.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>All crystals in the large form that screens show. The button opens them.</summary>
sealed class CrystalsPage : GalleryPage
{
    const int Columns = 3;
    const float CellSize = 347;

    public override string Name => "Crystals";

    public override void Build(TemplateNode page)
    {
        var crystals = page.Child("Crystals").Fill();
        crystals.Canvas(ScreenLayer.Screens);
        crystals.Add<CameraDepthSorterCanvas>();
        page.Child("Open").At(342, 1840, 440, 130).Button(KitColor.Amber, "Open");
    }

    public override void Opened(SceneObject page)
    {
        var services = page.Scene!.Container;
        var avatars = services.Resolve<FillableSlotAvatarTemplate.Factory>();
        // Wraps the existing object in a node again, so that AddCell can add children after Build
        // is done.
        var parent = new TemplateNode(page.Transform.Find("Crystals")!.Object, templatePath: "", page.World.Resources);
        var depthSorter = parent.Object.Get<CameraDepthSorterCanvas>();
        // ToList creates the avatars right here and once. Without it the query would run again at
        // each click and create new ones.
        var crystals = services.Resolve<VellScriptableDatabase>().AllLootBaseList.Values
            .Select((crystal, i) => avatars.Create(crystal.ComplexWeakAsset, AddCell(parent, i), depthSorter)).ToList();
        page.Transform.Find("Open")!.Object.Get<Button>()!.OnClick += () =>
        {
            // "Comp" is the object that an avatar shows.
            foreach (var crystal in crystals) crystal.Comp.Current!.Get<Animator>()!.Play(CrystalArt.OpeningState);
        };
    }

    public override float SecondsAfterInteraction => 4.2f;

    public override void Interact(SceneObject page) => page.Transform.Find("Open")!.Object.Get<Button>()!.Click();

    /// <summary>
    /// Integer division gives the row and the remainder the column: index 4 is at (42 + 347, 260 +
    /// 347) = (389, 607).
    /// </summary>
    static UIRect AddCell(TemplateNode parent, int index) =>
        parent.Child("Window").At(42 + index % Columns * CellSize, 260 + index / Columns * CellSize, CellSize, CellSize).UIRect;
}
