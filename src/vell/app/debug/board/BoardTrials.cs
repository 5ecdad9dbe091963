using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Buttons for trying out the board's scripting components that no bout uses.</summary>
static class BoardTrials
{
    public static void Build(TemplateNode screen)
    {
        AddTouchMarks(screen);
        AddLockButton(screen);
        screen.Child("Bubbles").At(52, 350, 320, 112).Button(KitColor.Teal, "Add bubbles", size: 44).OnClick += screen.Add<Bubbles>().AddToBoard;

        // A field that shows whether a finger drags it.
        var dragField = screen.Child("Stone").At(752, 210, 320, 112);
        dragField.Well();
        var state = dragField.Child("State").Fill().Text("Drag me", TextStyles.Body);
        dragField.Add<TileTouchHandler>();
        dragField.Add<DragDispatcher>(drag => (drag.OnDragBegin, drag.OnDragEnd) = (CreateDispatcher("Dragging"), CreateDispatcher("Released")));

        BaseDispatcher CreateDispatcher(string text)
        {
            var dispatcher = dragField.Child(text).Add<BaseDispatcher>();
            dispatcher.OnDispatch += () => state.Text = text;
            return dispatcher;
        }
    }

    /// <summary>Adds a button that shows one mark where the last touch began, and another where a finger is now.</summary>
    static void AddTouchMarks(TemplateNode screen)
    {
        var touches = screen.Child("Touches", active: false).Fill();
        CreateMark(touches, "ring", 190).Object.Add<TouchInputDispatcher>();
        CreateMark(touches, "glow_amber", 120).Object.Add<TouchDragDispatcher>(static drag => (drag.delayBetweenDispatches, drag.dispatchWhenStationary) = (0, true));
        screen.Child("Fingers").At(52, 210, 320, 112).Button(KitColor.Violet, "Show touches", size: 44).OnClick += () => touches.Object.SetActive(!touches.Object.IsActive);
    }

    /// <summary>Adds a button that locks the board permanently, except for three cells.</summary>
    static void AddLockButton(TemplateNode screen)
    {
        var action = screen.Add<OnActionLockBoard>(action => action.gridCellPattern = screen.Resources.Load<GridCellPattern>("ScriptableObjects/Scripting/BeaconCells"));
        var button = screen.Child("Lock").At(402, 210, 320, 112).Button(KitColor.Coral, "Lock board", size: 44);
        button.OnClick += () =>
        {
            action.DispatchEvent(extras: null);
            button.Interactable = false;
            button.Object.GetInChildren<Label>()!.Text = "Locked";
        };
    }

    static TouchMark CreateMark(TemplateNode touches, string picture, float size)
    {
        var node = touches.Child(picture).Rect(Anchor.BottomLeft, 0, 0, size, size);
        node.Picture("kit/fx/" + picture).RaycastTarget = false;
        return node.Add<TouchMark>();
    }
}

/// <summary>A mark that moves to the position of a touch, which it receives in fractions of the screen.</summary>
sealed class TouchMark : Component, IActionResponder
{
    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (extras == null || !extras.TryResolve(out Vector3 position)) return;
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

    public void AddToBoard()
    {
        var bubble = World.Resources.Load<VellTileData>("ScriptableObjects/Tiles/TileBubble");
        for (int x = 0; x < board.GridWidth; x++) board.ReplaceTile(bubble, new(x, World.Random.Range(0, board.GridHeight)));
    }
}
