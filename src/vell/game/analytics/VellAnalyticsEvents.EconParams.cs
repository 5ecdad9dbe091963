/*
 * Names what is recorded about a transaction, which consists of a core event and its sub-events.
 * The core event and the sub-events share a transaction ID and a reason, and the item type tells
 * what a sub-event is about. The nested classes group the further parameters by the kind of item
 * that they describe.
 */
namespace Vell.Game.Analytics;

public static partial class VellAnalyticsEvents
{
    /// <summary>Parameters of events about what the player receives and spends: one event for the whole transaction, and one for each item in it.</summary>
    public static class EconParams
    {
        public const string CoreTransactionEventType = "econCoreTransactionEvent";
        public const string SubTransactionEventType = "econSubTransactionEvent";
        /// <summary>
        /// Has the same value in the core event and in its sub-events, which is what links them.
        /// </summary>
        public const string TransactionID = "econtransactionid";
        public const string Reason = "econreason";
        /// <summary>
        /// Needed to read the shared columns: it tells whether "itembaseid" holds the ID of an item
        /// or the type of a currency.
        /// </summary>
        public const string ItemType = "econitemtype";
        public const string FailedAdWatchEventType = "failedadwatch";

        // Some parameters have the same name, because currencies and codes are recorded in the columns of items.

        public static class AlienItem
        {
            public const string AlienTypeID = "alientypeid";
        }

        public static class InventoryItem
        {
            public const string BaseID = "itembaseid";
            public const string InstanceID = "iteminstanceid";
            public const string ArchetypeID = "archetypeid";
            public const string Tier = "itemtier";
            public const string Level = "itemlevel";
            public const string XP = "itemxp";
            public const string SecondaryID = "itemsecondaryid";
        }

        public static class Currency
        {
            /// <summary>
            /// The same string as InventoryItem.BaseID, so one event can't describe both an item
            /// and a currency.
            /// </summary>
            public const string Type = "itembaseid";
            public const string Amount = "currencyamount";
        }

        public static class Time
        {
            public const string Seconds = "timeseconds";
            public const string CreationDate = "creationdate";
        }

        public static class AdWatch
        {
            public const string AdPlacementID = "adplacementid";
            public const string SuccessfullyFinished = "finishedad";
            /// <summary>
            /// Has a capital letter, unlike the other parameter names here. Changing it would
            /// change the recorded name.
            /// </summary>
            public const string AdSource = "adSource";
        }

        public static class CodeRedeem
        {
            public const string Code = "iteminstanceid";
            public const string ProductSKU = "sku";
            public const string CodeType = "coderedeemtype";
            public const string Outcome = "coderedeemoutcome";
        }
    }
}
