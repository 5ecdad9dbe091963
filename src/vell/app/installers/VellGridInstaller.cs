/*
 * Sets up one board: a GridBehaviour on this object, factories for cells and tiles, and lookups
 * that let each part find its surroundings. Tiles, cells and the matcher are found through
 * parents, so these bindings depend on the board's hierarchy.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;

namespace Vell.App;

/// <summary>Binds what the battle's board, its cells and its tiles need. It belongs on the same object as the board's context.</summary>
public sealed class VellGridInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        Container.Bind<ITile>().To<Tile>().FromParents();
        Container.Bind<Cell>().FromParents();
        // Added to the installer's own object, where cells and tiles below it can find it among
        // their parents.
        Container.Bind<GridBehaviour>().ToNewComponentOn(Object).Single();
        Container.Bind<IGridMovementManager>().ToAlias<GridBehaviour>();
        Container.Bind<CellCreationFactory>().Single();
        // The World and the template are fetched during installation, so World must be bound
        // earlier. Only CellCreationFactory receives this art factory.
        Container.Bind<IArtFactory>().To<TemplateArtFactory>()
            .WithArguments(Container.Resolve<World>().Resources.Load<SceneObject>("Prefabs/CombatSystem/CellBack"))
            .WhenInjectedInto<CellCreationFactory>();
        Container.Bind<ITileMatchComparison>().To<TileComparison>().Single();
        Container.Bind<IGridMatcher>().To<GridBehaviour>().FromParents();
        Container.BindFactory<MatchTile.TileFactory>().ToFactory<TileFactory<MatchTile>>();
        Container.Bind<MatchTile.VellTileCreationFactory>().Single();
        Container.Bind<MatchTile>().FromParents();
        // Looked up on the asking object itself, not on its parents.
        Container.Bind<CellDragHandler>().FromOwnObject();
        Container.Bind<BoardMotion>().FromOwnObject();
    }
}
