namespace Vell.Game.Model;

/// <summary>A tab of the main menu.</summary>
public sealed class NavigablePanelScriptable : Asset
{
    [Authored] public string LocalizedID { get; init; } = "";

    /// <summary>The position of the tab.</summary>
    public int SortingIndex;

    /// <summary>The counts of new items that the tab's button shows.</summary>
    [Authored] public IReadOnlyList<BreadcrumbCountType> NotifyForValue { get; init; } = [];
    [Authored] public IReadOnlyList<BreadcrumbFlagType> NotifyForFlag { get; init; } = [];
    public SceneObject? PanelTemplate;
    public Sprite? Icon;
    public Sprite? IconPressed;
    public Sprite? IconSelected;
}

public enum BreadcrumbCountType
{
    LOOT,
    CHARACTER,
    ABILITY,
    TORK,
}

public enum BreadcrumbFlagType
{
    ACCOUNT_SECURE,
    QUICKPLAY_REFRESHED,
}
