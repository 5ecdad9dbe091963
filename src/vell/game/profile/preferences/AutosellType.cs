namespace Vell.Game.Profile;

/// <summary>The star tiers up to which duplicates are sold automatically.</summary>
public enum AutosellType
{
    NONE,
    ONE_STAR,
    TWO_STAR_AND_UNDER,
    THREE_STAR_AND_UNDER,
    FOUR_STAR_AND_UNDER,
    ALL,
}

public static class AutosellTypes
{
    // In the order of the enum's members.
    static readonly (int MaxTierToSell, string LocalizationID, string SaveID)[] attributes =
    [
        (0, "nav_panel_options_autosell_none", "off"),
        (1, "nav_panel_options_autosell_one", "oneOrLess"),
        (2, "nav_panel_options_autosell_two", "twoOrLess"),
        (3, "nav_panel_options_autosell_three", "threeOrLess"),
        (4, "nav_panel_options_autosell_four", "fourOrLess"),
        (999, "nav_panel_options_autosell_all", "all"),
    ];

    /// <summary>Returns the highest star tier that is sold.</summary>
    public static int GetMaxTierToSell(this AutosellType type) => attributes[(int)type].MaxTierToSell;
    public static string GetLocalizedID(this AutosellType type) => attributes[(int)type].LocalizationID;

    /// <summary>Returns the value that is stored in the profile.</summary>
    public static string GetSaveID(this AutosellType type) => attributes[(int)type].SaveID;

    /// <summary>Returns <see cref="AutosellType.NONE"/> for unknown values.</summary>
    public static AutosellType GetTypeFromSaveID(string? saveID) =>
        (AutosellType)Math.Max(0, Array.FindIndex(attributes, each => each.SaveID == saveID));
}
