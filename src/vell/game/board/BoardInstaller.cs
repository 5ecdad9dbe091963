/*
 * Registers the services of the board in the container. TileManager and MatchGridManager come from
 * the scene, and their interfaces are aliases, so code that asks for IGridInfo and code that asks
 * for IGridAction work on the same board.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Binds the battle's board, for scenes that contain a copy of it.</summary>
public sealed class BoardInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<GridCascadeLogic>().WithArguments(CascadeDirection.Down).Single();
        Container.Bind<TileManager>().FromScene().Single();
        Container.Bind<ITileProducer>().ToAlias<TileManager>();
        Container.Bind<ITileConsumer>().ToAlias<TileManager>();
        Container.Bind<ITileTapMessaging>().ToAlias<TileManager>();
        Container.Bind<MatchGridManager>().FromScene().Single();
        Container.Bind<IGridInfo>().ToAlias<MatchGridManager>();
        Container.Bind<IGridAction>().ToAlias<MatchGridManager>();
        // Eager, so the two exist even if nothing asks for them.
        Container.Bind<TileDarkenManager>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<TileParticleManager>().ToNewComponentOnNewObject().Single().Eager();
    }
}
