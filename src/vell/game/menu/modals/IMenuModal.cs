namespace Vell.Game.Menu;

/// <summary>A window over everything else that opens and closes over some frames.</summary>
public interface IMenuModal
{
    bool ModalFullyOpen { get; }

    void OpenModal();
    void CloseModal();

    /// <summary>True moves the window out of sight and reach, whether it is open or not. False brings it back.</summary>
    void SetTransitionState(bool setTo);
}
