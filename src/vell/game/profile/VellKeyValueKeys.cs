/*
 * Names entries of the key-value store. Data saved under a key is no longer found if its string
 * changes.
 */
namespace Vell.Game.Profile;

/// <summary>The keys of the profile's key-value store.</summary>
public static class VellKeyValueKeys
{
    public const string TopTierDropRateModifier = "attrib_topTierDropRateModifier";
    public const string NumLootBoxesOpened = "lootOpened";
    public const string GiftBoxIDsClaimed = "claimedGiftBoxes";
    public const string TutorialMain = "tutorial_main";

    public static class MiscProgressFlags
    {
        public const string Prefix = "attrib_miscProgressFlags";
        public const char PathSeparator = '_';
        /// <summary>
        /// Gives "attrib_miscProgressFlags_playPanelUnlocked". It can't be const, because joining a
        /// string and a char is no constant expression in C#.
        /// </summary>
        public static string PlayPanelUnlocked { get; } = Prefix + PathSeparator + "playPanelUnlocked";
    }
}
