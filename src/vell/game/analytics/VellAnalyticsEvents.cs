/*
 * Keeps the names of events and of their parameters, grouped by the event or subject to which they
 * belong. Some members are parameter names and others are values for them, such as the event
 * types. Where a value comes from an enum, a method converts it, either from the name of the enum
 * member or through a fixed mapping. Names that depend on a slot or an ability are built by
 * methods too.
 */
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.UserAttribution;
using Vell.Game.WorldMap;

namespace Vell.Game.Analytics;

/// <summary>The names of everything that the game reports, as they are recorded.</summary>
public static partial class VellAnalyticsEvents
{
    /// <summary>
    /// The name of a parameter, whereas the EventType constants in the nested classes are values.
    /// Inside those classes the short name means the value, so this one must be written with its
    /// class name.
    /// </summary>
    public const string EventType = "eventtype";
    public const string EventSubType = "eventsubtype";

    /// <summary>Tells an <see cref="AnalyticsEventFactory"/> whether the event also has the parameters of the contexts in which it happens.</summary>
    public const bool WithContextParameters = true, WithoutContextParameters = false;

    public static class SessionStarted
    {
        public const string EventType = "sessionStarted";
    }

    public static class Attribution
    {
        public const string EventType = "attribution";
        public const string Campaign = "attribcampaign";
        public const string MediaSource = "attribmediasource";
        public const string Status = "attribstatus";

        /// <summary>
        /// The recorded value follows the name of the enum member, so renaming a member changes
        /// what is recorded. The invariant culture keeps the result the same on devices in every
        /// language; Turkish rules, for example, would turn "i" into a dotted capital.
        /// </summary>
        public static string AttributionStatusToString(UserAttributionStatus status) => status.ToString().ToUpperInvariant();
    }

    public static class DeviceParams
    {
        public const string Platform = "deviceplatform";
        public const string Type = "devicetype";
        public const string Model = "devicemodel";
        public const string OSVersion = "deviceosversion";
        public const string ScreenSizeInches = "screeninches";
        public const string ScreenWidthPixels = "screenwidthpixels";

        /// <summary>
        /// Depends on the names of the enum members in the same way as the attribution status.
        /// </summary>
        public static string TypeToString(DeviceInfo.DeviceType deviceType) => deviceType.ToString().ToUpperInvariant();
    }

    public static class UserAction
    {
        public const string EventType = "userAction";

        /// <summary>
        /// Holds values, and hides the outer constant of the same name within UserAction.
        /// </summary>
        public static class EventSubType
        {
            public const string PressedPurchaseIAPButton = "pressedPurchaseIAP";
        }
    }

    public static class Battle
    {
        public const string EventType = "battleEvent";

        public static class EventTypeValue
        {
            public const string StartEncounter = "startEncounter";
            public const string EndEncounter = "endEncounter";
        }

        /// <summary>
        /// Spells out each value, so the enum members can be renamed without changing what is
        /// recorded; "withdrew" is already recorded under another word, "forfeit". An outcome that
        /// isn't listed gives "unknown" instead of an exception, so a new enum member needs its own
        /// line here to be told apart.
        /// </summary>
        public static string OutcomeValue(EncounterOutcome outcome) => outcome switch
        {
            EncounterOutcome.withdrew => "forfeit",
            EncounterOutcome.win => "win",
            EncounterOutcome.loss => "loss",
            EncounterOutcome.tie => "tie",
            _ => "unknown",
        };
    }

    public static class BattleEncounter
    {
        public const string TilesMatched = "numtilesmatched";
        public const string Duration = "encounterduration";
        public const string Outcome = "encounteroutcome";

        // Slots and abilities are numbered from 1.
        public static string EquippedAlienSwap(int slot) => $"equippedalien{slot}numswaps";
        /// <summary>
        /// Slot 2 and ability 3 give "equippedalien2power3usage". An index that starts at 0 must be
        /// raised by 1 before the call.
        /// </summary>
        public static string EquippedAlienPowerUsage(int slot, int ability) => $"equippedalien{slot}power{ability}usage";
    }

    public static class Notifications
    {
        public const string EventTypePressed = "notifPressed";
        public const string LocalPlacementID = "notifplacementid";
    }

    public static class Diagnostics
    {
        public const string EventTypeDownload = "diag_download";
        public const string EventTypeRequest = "diag_request";
        public const string MethodName = "methodname";
        /// <summary>
        /// The same string as EconParams.Time.Seconds, so only the event type tells the two apart.
        /// </summary>
        public const string TimeSeconds = "timeseconds";
        public const string StatusCode = "statuscode";
        public const string TotalMB = "totalmb";
        public const string DownloadStarted = "downloadStarted";
        public const string DownloadCompleted = "downloadCompleted";
    }

    public static class Challenges
    {
        public const string EventTypeChallengeExpire = "challengeExpire";
        public const string EventTypeSubChallenge = "subChallenge";
        public const string ChallengeID = "challengeid";
        public const string ChallengeInstanceID = "challengeinstanceid";
        public const string ChallengeType = "challengetype";
        public const string CompletionPercentage = "completionpercentage";
        public const string RewardAccepted = "rewardaccepted";
        public const string ExpiryDate = "expirydate";
    }

    public static class HeroMode
    {
        public const string EventTypeHeroModeReset = "heroModeReset";
    }
}
