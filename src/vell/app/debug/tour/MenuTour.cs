using System.Collections;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.App.Debug;

/// <summary>Goes through all tabs and what opens from them, with a finger as the player would.</summary>
sealed class MenuTour(Scene start, ScreenPhotos photos)
{
    public static readonly TourStop Stop = new(MenuScene.Name, static (scene, photos) => new MenuTour(scene, photos).Run());

    readonly World world = start.World;
    readonly Robot robot = start.World.Container.Resolve<Robot>();

    Scene Menu => world.Scenes.Find(MenuScene.Name)!;

    IEnumerator Run()
    {
        yield return new WaitUntil(() => world.Scenes.Find(MenuScene.Name) is { HasContextRun: true } && start.Find<LoadingPanel>()!.IsOffscreen);
        var navigation = Menu.Container.Resolve<PanelNavigationController>();
        var birthday = Menu.Container.Resolve<AgeGateModal.Factory>().Create();
        yield return new WaitRealSeconds(.8f);
        yield return photos.Take("menu_birthday");
        birthday.CloseModal();
        yield return new WaitRealSeconds(.5f);
        foreach (var tab in navigation.Tabs)
        {
            yield return robot.Tap(navigation.NavOverlay.GetTrayButtonTransform(tab)!);
            yield return new WaitUntil(() => navigation.AtRoot && !navigation.NonInteractive);
            yield return new WaitRealSeconds(.5f);
            yield return photos.Take("menu_" + tab.AssetName.ToLowerInvariant());
            if (tab.AssetName == "Options") yield return Visit(navigation, tab, "Entry1", "menu_credits");
        }
    }

    /// <summary>Opens a screen by its button, and goes back.</summary>
    IEnumerator Visit(PanelNavigationController navigation, NavigablePanelScriptable tab, string button, string photo)
    {
        yield return robot.Tap(((Component)navigation.GetPanel(tab)).Object.GetAllInChildren<Button>().First(found => found.Object.Name == button));
        yield return new WaitUntil(() => !navigation.AtRoot && navigation.CurrentPanel.IsFullyActive());
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take(photo);
        yield return robot.Tap(Menu.Container.Resolve<BackButtonController>().ActiveButtons[^1].Button);
        yield return new WaitUntil(() => navigation.AtRoot);
    }
}
