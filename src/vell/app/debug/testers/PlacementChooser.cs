namespace Vell.App.Debug;

/// <summary>Offers the places that its author wrote into the list.</summary>
public sealed class PlacementChooser : Component
{
    [Authored] public DropDown dropDown = null!;

    public string Placement => dropDown.Options.Count > 0 ? dropDown.Options[dropDown.SelectedIndex].Text : "";
}
