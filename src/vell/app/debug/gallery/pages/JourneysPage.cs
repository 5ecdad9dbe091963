/*
 * Builds a column of seven buttons, four for maps and three for quick bouts, that leave the
 * gallery for a scene of the game. Both kinds of row go through AddRow, which pairs the scene's
 * name with a callback that stores the pending galaxy or encounter in a service. OpenScene unloads
 * the page's scene and hands name and callback to Destination.
 */
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>Leads to every galaxy and to today's quick bouts.</summary>
sealed class JourneysPage : GalleryPage
{
    public override string Name => "Maps and quick bouts";

    public override void Build(TemplateNode page)
    {
        var rows = page.Child("Rows").At(142, 300, 840, 1500);
        rows.Column(34);
        AddMapRow("The First Lamps", static galaxies => galaxies.MapTraining, GameMode.WorldMapStory);
        AddMapRow("The Long Ribbon", static galaxies => galaxies.MapBattleMode, GameMode.WorldMapStory);
        AddMapRow("The Star Circus", static galaxies => galaxies.MapHeroMode, GameMode.HeroMode);
        AddMapRow("Debug map", static galaxies => galaxies.MapDebug, GameMode.WorldMapStory);
        for (int slot = 0; slot < 3; slot++) AddQuickBoutRow(slot);

        // The galaxy is looked up when the callback runs, in the container passed to it, so
        // building the page needs no map database.
        void AddMapRow(string name, Func<VellGalaxyMapDatabase, WorldMapData?> galaxy, GameMode mode) => AddRow(name, KitColor.Violet, MapScene.Name, services =>
            services.Resolve<PendingGalaxyManager>().SetPendingGalaxy(galaxy(services.Resolve<VellGalaxyMapDatabase>())!, mode));

        // As a parameter, slot is separate for each row. A lambda over the loop variable would see
        // 3 in all rows by the time of a click.
        void AddQuickBoutRow(int slot) => AddRow($"Quick bout {slot + 1}", KitColor.Teal, BattleScene.Name, services =>
        {
            var quickPlay = services.Resolve<QuickPlayManager>();
            quickPlay.SetPendingEncounter(quickPlay.Encounters[slot]);
        });

        void AddRow(string name, KitColor color, string scene, Action<Container> prepare) =>
            rows.Child(name).PreferredSize(840, 150).Button(color, name).OnClick += () => OpenScene(rows.Object, scene, prepare);
    }

    /// <summary>
    /// Here page is the Rows object: any object in the scene will do, since it only leads to the
    /// scene and the world.
    /// </summary>
    static void OpenScene(SceneObject page, string scene, Action<Container> prepare)
    {
        page.World.Scenes.UnloadAsync(page.Scene!);
        page.World.Container.Resolve<Destination>().Open(scene, prepare);
    }
}
