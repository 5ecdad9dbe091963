namespace Vell.Game.Menu;

/// <summary>A window over everything else that opens and closes over some frames.</summary>
public interface IMenuModal
{
    bool ModalFullyOpen { get; }

    void OpenModal();
    void CloseModal();

    /// <summary>Takes the window out of sight and reach for a while, whether it is open or not.</summary>
    void SetTransitionState(bool setTo);
}
