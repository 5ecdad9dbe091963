/*
 * Applies a batch of modifications one after another, each in its own database transaction, so a
 * failure undoes only the failing one and those before it stay applied. The public Apply collects
 * the results and turns exceptions into status codes. The private Apply compares each index with
 * the one the session expects next, and then either answers from the answer table, reports a gap
 * or lets ProfileChanges do the work. Storing the answer and advancing the session belong to the
 * same transaction as the changes themselves, and repeats depend on that.
 */
using Microsoft.Extensions.Logging;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;
using Vell.Server.Players;
using Vell.Server.Rules;
using Vell.Server.Storage;

namespace Vell.Server.Changes;

/// <summary>
/// Applies the modifications that games request, each only once and in the order of their indices. If one is repeated because the response was
/// lost, it gets the same response again.
/// </summary>
public sealed class ProfileUpdates(Database database, Sessions sessions, ServerOptions options, ILogger logger)
{
    /// <summary>
    /// Old responses are deleted when the index is a multiple of this, so at 16, 32, 48 and so on.
    /// In between, the stored responses can exceed the size limit.
    /// </summary>
    const int ModificationsBetweenCleanups = 16;

    /// <param name="now">The player's current time. Developers can choose another date.</param>
    public PlainResponse Apply(GameRules rules, Session session, IDataContainer batch, DateTime now)
    {
        var appliedModifications = new List<IMutableDataContainer>();
        var response = new MutableDataContainer();
        response.SetValue("modifications", appliedModifications);
        if (!batch.TryGetDataContainerListValue("modifications", out var modifications) || modifications.Count == 0)
            return new((int)ProfileStatusCode.UpdateProfile_ModificationListEmpty, response);

        foreach (var modification in modifications)
        {
            int index = modification.GetIntValue("modificationIndex");
            try
            {
                // Valid indices start at 1. The check is inside the try block so that this refusal
                // is logged and reported by the same handler as the others.
                if (index <= 0) throw new RefusedChangeException(ProfileStatusCode.UpdateProfile_MissingModificationIndex, "the index is missing");
                var changes = database.RunInTransaction(() => Apply(rules, session, index, modification, now));
                // Null means a gap. If 5 is expected and 7 arrives, 7 is reported as "unexpected"
                // and the rest of the batch isn't tried, but the status is still Success and the
                // entries before it are returned.
                if (changes == null)
                {
                    response.SetValue("unexpected", index);
                    break;
                }
                var entry = new MutableDataContainer();
                entry.SetValue("modificationIndex", index);
                entry.SetValue("changes", changes);
                appliedModifications.Add(entry);
            }
            catch (SessionEndedException)
            {
                return new((int)SystemStatusCode.SessionFailure_InvalidSessionToken);
            }
            catch (Exception error) when (!Database.IsTransientError(error))
            {
                // Transient database errors don't get here, because the filter passes them on to
                // the caller. After any other error the batch stops, and the response still lists
                // the modifications that were applied before.
                response.SetValue("failed", index);
                return new((int)StatusOf(error, session, index), response);
            }
        }
        return new((int)ProfileStatusCode.Success, response);
    }

    /// <summary>Null if earlier modifications are still missing.</summary>
    MutableDataContainer? Apply(GameRules rules, Session session, int index, IDataContainer modification, DateTime now)
    {
        int nextIndex = sessions.NextModificationIndexOf(session) ?? throw new SessionEndedException();
        if (index > nextIndex) return null;
        if (index < nextIndex) return GetStoredResponse(session, index);

        // TryParse also accepts numbers as text, even those that no member has, so IsDefined must
        // check the result.
        if (!Enum.TryParse<ProfileModificationReason>(modification.GetStringValue("reason"), out var reason) || !Enum.IsDefined(reason))
            throw new RefusedChangeException(ProfileStatusCode.UpdateProfile_InvalidModificationReason, "the reason is missing or unknown");
        if (reason == ProfileModificationReason.Debug && !options.ForDevelopers) throw RefusedChangeException.Illegal($"tester's changes need the setting {nameof(options.ForDevelopers)}");
        var requestedChanges = modification.GetDataContainerValue("changes") ?? throw RefusedChangeException.Malformed("the changes are missing");
        var change = new Change(database, session.Account, options, rules, now, reason, requestedChanges, logger);
        ProfileChanges.Apply(change);
        // Written after ProfileChanges.Apply, so that the JSON includes the values that were set
        // there.
        database.Run("INSERT INTO answer (session, modification, changes) VALUES ($1, $2, $3)", session.Number, index, change.Response.ToJSON());
        // Sizes are summed from the newest response backwards, and the first one that exceeds the
        // limit is deleted along with all older ones. With a limit of 100 bytes and sizes of 40,
        // 50 and 30, the sums are 40, 90 and 120, so the third goes. Below the limit, nothing is
        // deleted.
        if (index % ModificationsBetweenCleanups == 0) DeleteOldResponses(session);
        // From now on, a repeat of this index gets the stored response. If the index advanced
        // without the insert above, a repeat would find no response and end the session.
        sessions.Advance(session);
        return change.Response;
    }

    /// <summary>
    /// Returns the response to a repeated modification. If it has been deleted, the session ends, because no real game repeats one that is
    /// so old.
    /// </summary>
    MutableDataContainer? GetStoredResponse(Session session, int index) => MutableDataContainer.JSONToMutableDataContainer(database.Read(
        "SELECT changes FROM answer WHERE session = $1 AND modification = $2", static row => row.GetString(0), session.Number, index)
        .FirstOrDefault() ?? throw new SessionEndedException());

    /// <summary>Keeps the session's latest responses, up to a total size of <see cref="ServerOptions.LargestAnswers"/> bytes.</summary>
    void DeleteOldResponses(Session session) => database.Run(
        """
        DELETE FROM answer WHERE session = $1 AND modification <= (
            SELECT max(modification) FROM (
                SELECT modification, sum(octet_length(changes)) OVER (ORDER BY modification DESC) AS size FROM answer WHERE session = $1
            ) WHERE size > $2)
        """, session.Number, options.LargestAnswers);

    /// <summary>
    /// A refusal brings its own status and is logged as a warning with just its reason. Other
    /// exceptions are logged with all details, but the game only learns that the change failed.
    /// </summary>
    ProfileStatusCode StatusOf(Exception error, Session session, int index)
    {
        if (error is RefusedChangeException refused)
        {
            logger.LogWarning("Modification {Index} of the player {Account} was refused: {Reason}", index, session.Account, refused.Message);
            return refused.Status;
        }
        logger.LogError(error, "Modification {Index} of the player {Account} failed", index, session.Account);
        return ProfileStatusCode.UpdateProfile_ChangeFailed;
    }

    sealed class SessionEndedException : Exception;
}
