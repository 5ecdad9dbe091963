/*
 * Runs the account's whole life against a test server: creating it, securing it with a password,
 * linking it to a second device and changing its key. A TestDevice keeps its stored credentials
 * across Restart, which is how the tests show what a later start of the game would use. Requests
 * return promises, and device.Wait runs the device until they are settled. StartNewPlayer is the
 * common first step, since the other operations need an account that exists and is stored.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Server.Testing;

namespace Vell.Tests.Online;

/// <summary>Tests player accounts on one or more devices, with the real server.</summary>
public sealed class AccountTests : IDisposable
{
    readonly TestServer server = new();
    readonly TestDevice device;

    /// <summary>
    /// The device needs the server's address, so the server is created first, by its field
    /// initialiser. Dispose goes the other way round.
    /// </summary>
    public AccountTests() => device = new(server.Address);

    public void Dispose()
    {
        device.Dispose();
        server.Dispose();
    }

    [Fact]
    public void An_account_survives_a_restart_and_can_be_used_on_other_devices_with_its_password()
    {
        var firstSession = StartNewPlayer();
        device.Restart();
        var secondSession = device.Wait(device.Sessions.StartNewSession()).Result;
        Assert.Equal((firstSession.UserID, false, firstSession.SessionNumber + 1), (secondSession.UserID, secondSession.IsNewUser, secondSession.SessionNumber));
        // The user stays the same and the session number goes up by one, but the token belongs to
        // a single session and must change.
        Assert.NotEqual(firstSession.SessionToken, secondSession.SessionToken);

        var linker = device.CreateLinker(secondSession.UserTags);
        Assert.False(linker.IsAccountSecuredWithPassword);
        Assert.Equal(ChangePasswordResult.Success, device.Wait(linker.ChangePassword("Привет")).Result.Result);
        Assert.True(linker.IsAccountSecuredWithPassword);

        using var otherDevice = new TestDevice(server.Address);
        // The first password is wrong: it differs in one letter.
        Assert.IsType<SessionInitInvalidCredentialsException>(Link(otherDevice, "Прибет").Error);
        // A refused attempt must leave nothing behind, or the next start would use credentials
        // that do not work.
        Assert.False(otherDevice.Account.HasStoredCredentials);
        var linkedSession = Link(otherDevice, "Привет").Result;
        Assert.Equal((firstSession.UserID, true, false), (linkedSession.UserID, linkedSession.IsNewlyLinkedToAccount, linkedSession.IsNewUser));
        Assert.True(otherDevice.CreateLinker(linkedSession.UserTags).IsAccountSecuredWithPassword);

        // The device that changed the password must also still get in after a restart, with the
        // key it has stored by then.
        device.Restart();
        Assert.Equal(firstSession.UserID, device.Wait(device.Sessions.StartNewSession()).Result.UserID);

        IPromise<PlayerSessionInitResult> Link(TestDevice target, string password)
        {
            // Each device has a world of its own, and parts of the game use the current one.
            target.Test.World.MakeCurrent();
            // What is sent is a key derived from the password and the user ID, not the password
            // itself. The same password therefore gives a matching key only together with the ID
            // of this account.
            return target.Wait(target.Sessions.StartNewSession(new(firstSession.UserID!, new SecretKeyGenerator().GenerateSecretKeyFromPassword(password, firstSession.UserID!))));
        }
    }

    [Fact]
    public void Linking_an_existing_account_needs_its_password_and_takes_effect_at_the_next_start()
    {
        string playerId = StartNewPlayer().UserID!;
        device.Wait(device.CreateLinker(tags: new([])).ChangePassword("relic"));
        using var otherDevice = new TestDevice(server.Address);
        var newSession = otherDevice.Wait(otherDevice.Sessions.StartNewSession()).Result;
        var linker = otherDevice.CreateLinker(newSession.UserTags);

        // "Relic" differs from the password in its capital letter alone, so this also shows that
        // case counts.
        Assert.Equal(new(LinkAccountResult.InvalidCredentials, (int)ProfileStatusCode.LinkUserProfile_InvalidCredentials), otherDevice.Wait(linker.LinkToExistingAccount(playerId, "Relic")).Result);
        Assert.False(otherDevice.Account.HasStoredCredentials);
        Assert.Equal(LinkAccountResult.Success, otherDevice.Wait(linker.LinkToExistingAccount(playerId, "relic")).Result.Result);
        // Linking only stores the credentials. The running session still belongs to the new
        // player, and the restart is what makes the device start as the linked one.
        otherDevice.Restart();
        Assert.Equal(playerId, otherDevice.Wait(otherDevice.Sessions.StartNewSession()).Result.UserID);
    }

    [Fact]
    public void Starting_as_a_new_player_keeps_the_old_credentials_until_the_new_ones_are_stored()
    {
        string oldId = StartNewPlayer().UserID!;
        device.Restart();

        var newSession = device.Wait(device.Sessions.StartNewSession(asNewPlayer: true)).Result;

        Assert.True(newSession.IsNewUser);
        Assert.NotEqual(oldId, newSession.UserID);
        // The new credentials are only in the session result, and this test does not store them as
        // StartNewPlayer would, so the old ID must still be there.
        Assert.Equal(oldId, device.Account.StoredUserID);
    }

    [Fact]
    public void A_password_change_counts_even_if_the_game_was_closed_before_the_servers_response()
    {
        string playerId = StartNewPlayer().UserID!, oldKey = device.Account.StoredSecretKey!;
        var change = device.CreateLinker(tags: new([])).ChangePassword("relic");
        // The next key is already stored when ChangePassword returns, before the response is
        // awaited. This is what lets a later start recover from a lost response.
        string nextKey = device.Account.NextSecretKey!;
        device.Wait(change);
        // Restores what the device had stored when it sent the request. The server has already changed the password.
        device.Account.StoreNewCredentials(playerId, oldKey);
        device.Account.StoreNextSecretKey(nextKey);

        device.Restart();
        Assert.Equal(playerId, device.Wait(device.Sessions.StartNewSession()).Result.UserID);
        // The server no longer accepts the old key, so the start succeeded with the next one. That
        // key has then moved into the place of the stored key, and no next key is left.
        Assert.Equal((nextKey, null), (device.Account.StoredSecretKey, device.Account.NextSecretKey));
    }

    [Fact]
    public void If_the_server_refuses_both_the_old_and_the_new_password_the_old_one_stays_stored()
    {
        string playerId = StartNewPlayer().UserID!;
        // Neither "old" nor "new" is a key of this account, so the start fails with both.
        device.Account.StoreNewCredentials(playerId, "old");
        device.Account.StoreNextSecretKey("new");

        device.Restart();
        Assert.IsType<SessionInitInvalidCredentialsException>(device.Wait(device.Sessions.StartNewSession()).Error);
        Assert.Equal("old", device.Account.StoredSecretKey);
    }

    /// <summary>
    /// Starts a session as a new user and stores the credentials from its result, because
    /// StartNewSession leaves that to the caller. Call it on a device without stored credentials:
    /// NewUserSecretKey is needed here and comes with a new account.
    /// </summary>
    PlayerSessionInitResult StartNewPlayer()
    {
        var session = device.Wait(device.Sessions.StartNewSession()).Result;
        device.Account.StoreNewCredentials(session.UserID!, session.NewUserSecretKey!);
        return session;
    }
}
