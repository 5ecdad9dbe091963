namespace Kestra.Vantrel;

/// <summary>A part of a screen that is told when the player goes back.</summary>
public interface IPanelCancelResponder
{
    void OnCancel();
}
