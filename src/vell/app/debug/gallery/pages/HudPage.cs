/*
 * Tries out the HUD and the overlays that belong to it. Build only creates five buttons; Opened
 * makes a sub-container with the HUD, the particle panel and a factory for fingers, and connects
 * the buttons to them by name. The callbacks share two variables, the lens that hides the
 * currencies and the current finger, so that a later click can undo or replace what an earlier one
 * did.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The game HUD: coins that are counted up, gems that shake when there are too few, effects over the screens, and the pointing finger.</summary>
sealed class HudPage : GalleryPage
{
    public override string Name => "HUD, effects and finger";

    public override void Build(TemplateNode page)
    {
        AddButton("Earn", 0, KitColor.Amber, "Earn 250 coins");
        AddButton("Broke", 1, KitColor.Violet, "Signal too few gems");
        AddButton("Hide", 2, KitColor.Violet, "Hide or show currencies");
        AddButton("Tap", 3, KitColor.Violet, "Point at this button");
        AddButton("Drag", 4, KitColor.Violet, "Show a drag upwards");

        // Rows are 240 apart, so the buttons start at heights from 420 to 1380. Their order
        // matters to the "Drag" demonstration, which points from one to another.
        void AddButton(string name, int index, KitColor color, string text) =>
            page.Child(name).At(262, 420 + index * 240, 600, 160).Button(color, text, size: 50);
    }

    public override void Opened(SceneObject page)
    {
        // The currencies take the place of the title, and the back button moves below them.
        page.Transform.Find("Title")!.Object.SetActive(false);
        ((UIRect)page.Transform.Find("Back")!).AnchoredPosition -= new Vector2(0, 160);
        // The HUD and the particle panel exist once in this container, while the factory makes a
        // new finger for each call.
        var services = page.Scene!.Container.CreateSubContainer(container =>
        {
            container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
            container.Bind<ParticleEffectsPanel>().ToComponentOfTemplate("Prefabs/UI/ParticleEffectsPanel").Single();
            container.BindFactory<PointyFinger.Factory>().ToComponentOfTemplate(PointyFingerTemplate.Path);
        }, page.Transform);
        // Not bound in the sub-container above, so it comes from the scene's container.
        var inventory = services.Resolve<Inventory>();
        var hud = services.Resolve<GameHud>();
        var effects = services.Resolve<ParticleEffectsPanel>();
        var burst = page.World.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/CoinBurst");
        GameHUDLens? hidingLens = null;
        PointyFinger? finger = null;

        OnClicked("Earn", () =>
        {
            // Adds to the present amount: 100 coins become 350.
            inventory.SetCurrency(CurrencyType.BasicCurrency, inventory.GetCurrency(CurrencyType.BasicCurrency) + 250);
            effects.DoParticleEffect(burst, position: new(.2f, .9f, 0));
        });
        // Clears the buttons' callbacks: they would open the shop, which is in another scene.
        foreach (var button in hud.Object.GetAllInChildren<Button>()) button.Calls = new();

        // Only gives the signal; the amount of gems isn't touched.
        OnClicked("Broke", () => hud.InsufficientCurrency(CurrencyType.PremiumCurrency));
        OnClicked("Hide", () =>
        {
            // Works as a switch. A lens that is still active is finished, which ends the hiding;
            // if there is none yet, or the last one is finished, a new one is requested.
            if (hidingLens is { IsFinished: false }) hidingLens.Finish();
            else hidingLens = hud.RequestLens(priority: 1, isVisible: false, IsInteractable: false);
        });
        OnClicked("Tap", () => PointAt("Tap"));
        // The finger goes from "Drag" to "Tap", which is one row higher, and so shows an upward
        // movement.
        OnClicked("Drag", () => PointAt("Drag", "Tap"));

        void OnClicked(string name, Action onClick) => page.Transform.Find(name)!.Object.Get<Button>()!.OnClick += onClick;

        void PointAt(params string[] buttons)
        {
            // Ends the previous finger first, so that clicks don't pile up several of them.
            finger?.EndPointyFinger();
            finger = services.Resolve<PointyFinger.Factory>().Create(Camera.Main!, [.. buttons.Select(name => (UIRect)page.Transform.Find(name)!)]);
        }
    }

    public override void Interact(SceneObject page)
    {
        page.Transform.Find("Earn")!.Object.Get<Button>()!.Click();
        page.Transform.Find("Tap")!.Object.Get<Button>()!.Click();
    }
}
