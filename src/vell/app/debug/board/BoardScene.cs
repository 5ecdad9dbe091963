using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;

namespace Vell.App.Debug;

/// <summary>The battle's board alone: <c>./play --scene board</c>.</summary>
public static class BoardScene
{
    public const string Name = "board";

    public static SceneDefinition Definition { get; } = new(Name, Build) { Install = Install };

    static void Build(Scene scene)
    {
        var camera = scene.Create("Camera").Add<Camera>(camera =>
            (camera.IsMain, camera.IsOrthographic, camera.OrthographicSize, camera.Background) = (true, true, 1.101f, Color.FromHex("#120B30")));
        camera.Object.Add<AreaRaycaster>();
        camera.Transform.LocalPosition = new(0, 0, -10);
        var events = scene.Create("Events");
        events.Add<EventSystem>();
        events.Add<TouchModule>();

        var board = Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/CombatSystem/Board"));
        board.Get<MatchGridManager>()!.gridCamera = camera;
        board.Transform.LocalPosition = new(0, -.618f, 0);
        scene.Add(board);
    }

    static void Install(Container container)
    {
        container.Install<ActionResponderSystemBaseInstaller>();
        container.Bind<GridCascadeLogic>().WithArguments(CascadeDirection.Down).Single();
        container.Bind<TileManager>().FromScene().Single();
        container.Bind<ITileProducer>().ToAlias<TileManager>();
        container.Bind<ITileConsumer>().ToAlias<TileManager>();
        container.Bind<ITileTapMessaging>().ToAlias<TileManager>();
        container.Bind<MatchGridManager>().FromScene().Single();
        container.Bind<IGridInfo>().ToAlias<MatchGridManager>();
        container.Bind<IGridAction>().ToAlias<MatchGridManager>();
        container.Bind<TileDarkenManager>().ToNewComponentOnNewObject().Single().Eager();
        container.Bind<TileParticleManager>().ToNewComponentOnNewObject().Single().Eager();
    }
}
