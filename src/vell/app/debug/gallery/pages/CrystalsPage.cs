using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>All loot boxes as screens show them large. The button takes them further on their way to the burst.</summary>
sealed class CrystalsPage : GalleryPage
{
    const int Columns = 3;
    const float Cell = 347;

    static readonly string[][] steps =
    [
        ["glow", "socket", "crystal", "base", "sparkles"], ["glow", "turn_2", "base"], ["glow", "crystal", "eyes", "crack_1", "base"],
        ["glow", "crystal", "eyes_open", "crack_3", "base", "beams"],
        ["socket", "stump", "shard_1", "shard_2", "shard_3", "shard_4", "shard_5", "shard_6", "shard_7", "shard_8", "base"],
    ];

    public override string Name => "Crystals";

    public override void Build(TemplateNode page)
    {
        var crystals = page.Child("Crystals").Fill();
        crystals.Canvas();
        crystals.Add<CameraDepthSorterCanvas>();
        page.Child("Next").At(342, 1840, 440, 130).Button(KitColor.Amber, "Next");
    }

    public override void Opened(SceneObject page)
    {
        var services = page.Scene!.Container;
        var avatars = services.Resolve<FillableSlotAvatarTemplate.Factory>();
        var place = new TemplateNode(page.Transform.Find("Crystals")!.Object, "", page.World.Resources);
        var depth = place.Object.Get<CameraDepthSorterCanvas>();
        var crystals = services.Resolve<VellScriptableDatabase>().AllLootBaseList.Values
            .Select((box, i) => avatars.Create(box.ComplexWeakAsset, Window(place, i), depth)).ToList();
        int step = 0;
        page.Transform.Find("Next")!.Object.Get<Button>()!.OnClick += () =>
        {
            step = (step + 1) % steps.Length;
            foreach (var crystal in crystals) Show(crystal.Comp.Current!.Transform, steps[step]);
        };
    }

    public override void Poke(SceneObject page)
    {
        for (int i = 0; i < 3; i++) page.Transform.Find("Next")!.Object.Get<Button>()!.Click();
    }

    static void Show(Transform crystal, string[] groups)
    {
        for (int i = 0; i < crystal.ChildCount; i++) crystal[i].Object.SetActive(groups.Contains(crystal[i].Object.Name));
    }

    static UIRect Window(TemplateNode place, int index) =>
        place.Child("Window").At(42 + index % Columns * Cell, 260 + index / Columns * Cell, Cell, Cell).UIRect;
}
