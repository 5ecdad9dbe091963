namespace Vell.Engine;

// What components implement in order to hear of the player. Every such component on the object that takes an event gets it.

/// <summary>Who has it gets the pointer's events for the right and the middle button, too; others would take them for taps.</summary>
public interface IAllButtonsHandler;

public interface IPointerEnterHandler { void PointerEntered(PointerEvent pointer); }
public interface IPointerExitHandler { void PointerExited(PointerEvent pointer); }
public interface IPointerDownHandler { void PointerDown(PointerEvent pointer); }
public interface IPointerUpHandler { void PointerUp(PointerEvent pointer); }
public interface IPointerClickHandler { void PointerClicked(PointerEvent pointer); }

/// <summary>Comes with the press, before it is known whether a drag follows.</summary>
public interface IPotentialDragHandler { void DragIsPossible(PointerEvent pointer); }
public interface IBeginDragHandler { void DragBegan(PointerEvent pointer); }

/// <summary>Who has it is the target of drags that start on it or below.</summary>
public interface IDragHandler { void Dragged(PointerEvent pointer); }
public interface IEndDragHandler { void DragEnded(PointerEvent pointer); }
public interface IDropHandler { void Dropped(PointerEvent pointer); }
public interface IScrollHandler { void Scrolled(PointerEvent pointer); }
public interface ISelectHandler { void Selected(UIEvent data); }
public interface IDeselectHandler { void Deselected(UIEvent data); }

/// <summary>Each frame while selected.</summary>
public interface IUpdateSelectedHandler { void SelectedFrame(UIEvent data); }
public interface IMoveHandler { void Moved(MoveEvent data); }
public interface ISubmitHandler { void Submitted(UIEvent data); }
public interface ICancelHandler { void Canceled(UIEvent data); }
