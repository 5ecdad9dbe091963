namespace Vell.Engine;

// Interfaces for components that react to the player's input. An event is sent to all such components on the object that receives it.

/// <summary>
/// A marker for components that also receive the pointer's events for the right and the middle button. Others don't, because they would
/// take them for taps.
/// </summary>
public interface IAllButtonsHandler;

public interface IPointerEnterHandler { void PointerEntered(PointerEvent pointer); }
public interface IPointerExitHandler { void PointerExited(PointerEvent pointer); }
public interface IPointerDownHandler { void PointerDown(PointerEvent pointer); }
public interface IPointerUpHandler { void PointerUp(PointerEvent pointer); }
public interface IPointerClickHandler { void PointerClicked(PointerEvent pointer); }

/// <summary>A handler that is called with the press, before it is known whether a drag follows.</summary>
public interface IPotentialDragHandler { void DragIsPossible(PointerEvent pointer); }
public interface IBeginDragHandler { void DragBegan(PointerEvent pointer); }

/// <summary>A handler for drags. Its object is the target of drags that start on it or below it.</summary>
public interface IDragHandler { void Dragged(PointerEvent pointer); }
public interface IEndDragHandler { void DragEnded(PointerEvent pointer); }
public interface IDropHandler { void Dropped(PointerEvent pointer); }
public interface IScrollHandler { void Scrolled(PointerEvent pointer); }
public interface ISelectHandler { void Selected(UIEvent data); }
public interface IDeselectHandler { void Deselected(UIEvent data); }

/// <summary>A handler that is called in each frame while its object is selected.</summary>
public interface IUpdateSelectedHandler { void SelectedFrame(UIEvent data); }
public interface IMoveHandler { void Moved(MoveEvent data); }
public interface ISubmitHandler { void Submitted(UIEvent data); }
public interface ICancelHandler { void Canceled(UIEvent data); }
