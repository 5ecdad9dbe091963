using Kestra.Vantrel.Util.Promise;
using Vell.Game.Online;
using Vell.Server.Testing;

namespace Vell.Tests.Online;

/// <summary>Players and their devices, with the real server.</summary>
public sealed class AccountTests : IDisposable
{
    readonly TestServer server = new();
    readonly TestDevice device;

    public AccountTests() => device = new(server.Address);

    public void Dispose()
    {
        device.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_player_stays_the_same_from_start_to_start_and_with_a_password_on_every_device()
    {
        var first = StartNewPlayer();
        device.Restart();
        var second = device.Wait(device.Sessions.StartNewSession()).Result;
        Assert.Equal((first.UserID, false, first.SessionNumber + 1), (second.UserID, second.IsNewUser, second.SessionNumber));
        Assert.NotEqual(first.SessionToken, second.SessionToken);

        var linker = device.Linker(second.UserTags);
        Assert.False(linker.IsAccountSecuredWithPassword);
        Assert.Equal(ChangePasswordResult.Success, device.Wait(linker.ChangePassword("Привет")).Result.Result);
        Assert.True(linker.IsAccountSecuredWithPassword);

        using var other = new TestDevice(server.Address);
        Assert.IsType<SessionInitInvalidCredentialsException>(Link(other, "Прибет").Error);
        Assert.False(other.Account.HasStoredCredentials);
        var linked = Link(other, "Привет").Result;
        Assert.Equal((first.UserID, true, false), (linked.UserID, linked.IsNewlyLinkedToAccount, linked.IsNewUser));
        Assert.True(other.Linker(linked.UserTags).IsAccountSecuredWithPassword);

        device.Restart();
        Assert.Equal(first.UserID, device.Wait(device.Sessions.StartNewSession()).Result.UserID);

        IPromise<PlayerSessionInitResult> Link(TestDevice to, string password)
        {
            to.Test.World.MakeCurrent();
            return to.Wait(to.Sessions.StartNewSession(new(first.UserID!, new SecretKeyGenerator().GenerateSecretKeyFromPassword(password, first.UserID!))));
        }
    }

    [Fact]
    public void A_running_game_can_be_given_another_account_for_its_next_start()
    {
        string known = StartNewPlayer().UserID!;
        device.Wait(device.Linker(new([])).ChangePassword("relic"));
        using var other = new TestDevice(server.Address);
        var stranger = other.Wait(other.Sessions.StartNewSession()).Result;
        var linker = other.Linker(stranger.UserTags);

        Assert.Equal(new(LinkAccountResult.InvalidCredentials, 605), other.Wait(linker.LinkToExistingAccount(known, "Relic")).Result);
        Assert.False(other.Account.HasStoredCredentials);
        Assert.Equal(LinkAccountResult.Success, other.Wait(linker.LinkToExistingAccount(known, "relic")).Result.Result);
        other.Restart();
        Assert.Equal(known, other.Wait(other.Sessions.StartNewSession()).Result.UserID);
    }

    [Fact]
    public void Who_begins_anew_keeps_the_old_account_until_the_new_one_is_stored()
    {
        string old = StartNewPlayer().UserID!;
        device.Restart();

        var fresh = device.Wait(device.Sessions.StartNewSession(asNewPlayer: true)).Result;

        Assert.True(fresh.IsNewUser);
        Assert.NotEqual(old, fresh.UserID);
        Assert.Equal(old, device.Account.StoredUserID);
    }

    [Fact]
    public void A_new_password_that_the_server_has_counts_though_the_game_ended_before_the_answer()
    {
        string player = StartNewPlayer().UserID!, old = device.Account.StoredSecretKey!;
        var change = device.Linker(new([])).ChangePassword("relic");
        string next = device.Account.NextSecretKey!;
        device.Wait(change);
        device.Account.StoreNewCredentials(player, old);
        device.Account.StoreNextSecretKey(next);

        device.Restart();
        Assert.Equal(player, device.Wait(device.Sessions.StartNewSession()).Result.UserID);
        Assert.Equal((next, null), (device.Account.StoredSecretKey, device.Account.NextSecretKey));
    }

    [Fact]
    public void A_new_password_that_the_server_refuses_too_leaves_the_old_one_in_its_place()
    {
        string player = StartNewPlayer().UserID!;
        device.Account.StoreNewCredentials(player, "old");
        device.Account.StoreNextSecretKey("new");

        device.Restart();
        Assert.IsType<SessionInitInvalidCredentialsException>(device.Wait(device.Sessions.StartNewSession()).Error);
        Assert.Equal("old", device.Account.StoredSecretKey);
    }

    PlayerSessionInitResult StartNewPlayer()
    {
        var player = device.Wait(device.Sessions.StartNewSession()).Result;
        device.Account.StoreNewCredentials(player.UserID!, player.NewUserSecretKey!);
        return player;
    }
}
