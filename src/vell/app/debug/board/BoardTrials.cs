using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Buttons that try out scripting components for the board which no bout uses.</summary>
static class BoardTrials
{
    public static void Build(TemplateNode screen)
    {
        Fingers(screen);
        Lock(screen);
        screen.Child("Bubbles").At(52, 350, 320, 112).Button(KitColor.Teal, "Bubbles", size: 44).OnClick += screen.Add<Bubbles>().Blow;

        var stone = screen.Child("Stone").At(752, 210, 320, 112);
        stone.Well();
        var state = stone.Child("State").Fill().Text("Drag me", TextStyles.Body);
        stone.Add<TileTouchHandler>();
        stone.Add<DragDispatcher>(drag => (drag.OnDragBegin, drag.OnDragEnd) = (CreateDispatcher("Held"), CreateDispatcher("Let go")));

        BaseDispatcher CreateDispatcher(string text)
        {
            var dispatcher = stone.Child(text).Add<BaseDispatcher>();
            dispatcher.OnDispatch += () => state.Text = text;
            return dispatcher;
        }
    }

    /// <summary>Shows one mark where the last touch began, and another where a finger is now.</summary>
    static void Fingers(TemplateNode screen)
    {
        var touches = screen.Child("Touches", active: false).Fill();
        Mark(touches, "ring", 190).Object.Add<TouchInputDispatcher>();
        Mark(touches, "glow_amber", 120).Object.Add<TouchDragDispatcher>(static drag => (drag.delayBetweenDispatches, drag.dispatchWhenStationary) = (0, true));
        screen.Child("Fingers").At(52, 210, 320, 112).Button(KitColor.Violet, "Fingers", size: 44).OnClick += () => touches.Object.SetActive(!touches.Object.IsActive);
    }

    /// <summary>Locks the board permanently, except for three cells.</summary>
    static void Lock(TemplateNode screen)
    {
        var action = screen.Add<OnActionLockBoard>(action => action.gridCellPattern = screen.Resources.Load<GridCellPattern>("ScriptableObjects/Scripting/BeaconCells"));
        var button = screen.Child("Lock").At(402, 210, 320, 112).Button(KitColor.Coral, "Lock", size: 44);
        button.OnClick += () =>
        {
            action.DispatchEvent(null);
            button.Interactable = false;
            button.Object.GetInChildren<Label>()!.Text = "Locked";
        };
    }

    static TouchMark Mark(TemplateNode touches, string picture, float size)
    {
        var node = touches.Child(picture).Rect(Anchor.BottomLeft, 0, 0, size, size);
        node.Picture("kit/fx/" + picture).RaycastTarget = false;
        return node.Add<TouchMark>();
    }
}

/// <summary>A mark that moves to the position of a touch.</summary>
sealed class TouchMark : Component, IActionResponder
{
    public void DispatchEvent(IVantrelWrapper? provider)
    {
        if (provider == null || !provider.TryResolve(out Vector3 position)) return;
        var rect = Object.GetOrCreateRect();
        rect.AnchorMin = rect.AnchorMax = new(position.X, position.Y);
        rect.Pivot = new(.5f);
        rect.AnchoredPosition = Vector2.Zero;
    }
}

/// <summary>Replaces one tile of each column by a bubble, which a tap bursts.</summary>
sealed class Bubbles : Component
{
    [Inject] readonly MatchGridManager board = null!;

    public void Blow()
    {
        var bubble = World.Resources.Load<VellTileData>("ScriptableObjects/Tiles/TileBubble");
        for (int x = 0; x < board.GridWidth; x++) board.ReplaceTile(bubble, new(x, World.Random.Range(0, board.GridHeight)));
    }
}
