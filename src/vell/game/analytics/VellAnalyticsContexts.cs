/*
 * Keeps the strings for contexts and their parameters in one place, so that the code that uses
 * them agrees on the spelling. The nesting only groups the names for the reader and never becomes
 * part of a string. Most names are constants, but those of the equipped aliens are built from a
 * slot number, because each slot has its own set of five parameters.
 */
namespace Vell.Game.Analytics;

/// <summary>The contexts in which events happen, and the names of their parameters.</summary>
public static class VellAnalyticsContexts
{
    public static class Session
    {
        public const string ContextName = "session";
    }

    public static class Global
    {
        public const string ContextName = "global";
    }

    public static class Battle
    {
        public const string ContextName = "battle";
    }

    public static class Menu
    {
        public const string ContextName = "menu";
    }

    public static class WorldMap
    {
        public const string ContextName = "world_map";
    }

    public static class SessionParams
    {
        public const string UserFacingVersion = "appversion";
        public const string BuildNumber = "buildnumber";
        public const string UserID = "userid";

        /// <summary>A random id that is created at the first start and then kept. It reveals nothing about the device.</summary>
        public const string InstallationID = "installationid";
        public const string SessionNumber = "sessionnumber";
        public const string TotalMinutesPlayed = "totalminutesplayed";
        public const string UserTags = "usertags";
    }

    public static class GlobalParams
    {
        public const string Timestamp = "eventtimestamp";
        public const string UserCountry = "usercountry";
    }

    public static class BattleParams
    {
        public const string GameMode = "gamemode";

        /// <summary>
        /// Only the nesting ties these names to the story mode. The strings have no prefix for it,
        /// so a new one must differ from the names in the other groups.
        /// </summary>
        public static class StoryMode
        {
            public const string MapID = "mapid";
            public const string ZoneID = "zoneid";
            public const string NodeID = "nodeid";
        }

        public static class QuickPlay
        {
            public const string QuickplaySlot = "quickplayslot";
            public const string QuickplayOpponent = "quickplayopponent";
        }

        // Slots are numbered from 1.
        public static string EquippedAlienBaseID(int slot) => $"equippedalien{slot}baseid";
        /// <summary>
        /// Slot 2 gives "equippedalien2archid". The slot goes into the name unchecked, so a caller
        /// that counts from 0 must add 1 first.
        /// </summary>
        public static string EquippedAlienArchetype(int slot) => $"equippedalien{slot}archid";
        public static string EquippedAlienTypeID(int slot) => $"equippedalien{slot}typeid";
        public static string EquippedAlienTier(int slot) => $"equippedalien{slot}tier";
        public static string EquippedAlienLevel(int slot) => $"equippedalien{slot}level";
    }
}
