namespace Vell.Game.Model;

/// <summary>A tab of the main menu.</summary>
public sealed class NavigablePanelScriptable : Asset
{
    [Authored] public string LocalizedID { get; init; } = "";

    /// <summary>The tabs are sorted by this number.</summary>
    public int SortingIndex;

    /// <summary>The counts of new items that the tab's button shows.</summary>
    [Authored] public IReadOnlyList<BreadcrumbCountType> NotifyForValue { get; init; } = [];

    /// <summary>The hints for which the tab's button shows a mark without a number.</summary>
    [Authored] public IReadOnlyList<BreadcrumbFlagType> NotifyForFlag { get; init; } = [];
    public SceneObject? PanelTemplate;
    public Sprite? Icon;
    public Sprite? IconPressed;
    public Sprite? IconSelected;
}

/// <summary>The kinds of items that are counted while the player hasn't looked at them.</summary>
public enum BreadcrumbCountType
{
    /// <summary>Crystals.</summary>
    LOOT,

    /// <summary>Heroes.</summary>
    CHARACTER,

    /// <summary>Weapons.</summary>
    ABILITY,

    /// <summary>Aliens.</summary>
    TORK,
}

/// <summary>The hints that are shown as a mark without a number.</summary>
public enum BreadcrumbFlagType
{
    /// <summary>The account still needs a password, contrary to the name.</summary>
    ACCOUNT_SECURE,

    /// <summary>There are opponents that the player hasn't seen.</summary>
    QUICKPLAY_REFRESHED,
}
