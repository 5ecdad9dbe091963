using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public class RemoteMethodTests
{
    [Fact]
    public void A_remote_method_is_busy_until_its_last_call_is_answered_or_fails()
    {
        var method = new PendingMethod();
        var first = method.Invoke([]);
        var second = method.Invoke("text");
        var wait = new RemoteMethodInvocationYieldInstruction(second);
        Assert.Equal(["{}", "text"], method.Calls.Keys);

        method.Calls["{}"].SetResult(new() { StatusCode = 200 });
        Assert.Equal(RemoteMethodStatus.Invoking, method.CurrentStatus);
        Assert.True(first.ResponsePromise.IsResolved());
        Assert.True(wait.KeepWaiting);

        method.Calls["text"].SetException(new IOException());
        Assert.Equal(RemoteMethodStatus.Idle, method.CurrentStatus);
        Assert.False(wait.KeepWaiting);
        Assert.Equal((RemoteMethodError.Unknown, -1, 0),
            (wait.InvocationResponse!.Error, wait.InvocationResponse.StatusCode, wait.InvocationResponse.ResultContainer.Count));
    }

    sealed class PendingMethod() : RemoteMethodBase("pending")
    {
        public Dictionary<string, TaskCompletionSource<RemoteMethodResponse>> Calls { get; } = [];

        protected override Task<RemoteMethodResponse> Send(string payload) => (Calls[payload] = new()).Task;
    }
}
