namespace Vell.App.Debug;

/// <summary>Chooses an advertisement placement from the authored options of a drop-down.</summary>
public sealed class PlacementChooser : Component
{
    [Authored] public DropDown dropDown = null!;

    public string Placement => dropDown.Options.Count > 0 ? dropDown.Options[dropDown.SelectedIndex].Text : "";
}
