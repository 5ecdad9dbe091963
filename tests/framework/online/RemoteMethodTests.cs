/*
 * Checks how RemoteMethodBase keeps track of overlapping calls. PendingMethod holds each call open
 * until the test completes it, so the test decides on the order. The yield instruction watches
 * only the second call.
 */
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public class RemoteMethodTests
{
    [Fact]
    public void A_remote_method_is_busy_until_all_of_its_calls_have_a_response_or_failed()
    {
        var method = new PendingMethod();
        var first = method.Invoke([]);
        var second = method.Invoke("text");
        var wait = new RemoteMethodInvocationYieldInstruction(second);
        Assert.Equal(["{}", "text"], method.Calls.Keys);

        // The state is checked as soon as SetResult returns, without a step in between.
        method.Calls["{}"].SetResult(new() { StatusCode = 200 });
        Assert.Equal(RemoteMethodStatus.Invoking, method.CurrentStatus);
        Assert.True(first.ResponsePromise.IsResolved());
        Assert.True(wait.KeepWaiting);

        // The exception becomes a response with the status -1 and an empty container, not null.
        method.Calls["text"].SetException(new IOException());
        Assert.Equal(RemoteMethodStatus.Idle, method.CurrentStatus);
        Assert.False(wait.KeepWaiting);
        Assert.Equal(RemoteMethodError.Unknown, wait.InvocationResponse!.Error);
        Assert.Equal(-1, wait.InvocationResponse.StatusCode);
        Assert.Equal(0, wait.InvocationResponse.ResultContainer.Count);
    }

    sealed class PendingMethod() : RemoteMethodBase("pending")
    {
        /// <summary>The calls by their payload, for the test to complete.</summary>
        public Dictionary<string, TaskCompletionSource<RemoteMethodResponse>> Calls { get; } = [];

        /// <summary>
        /// A second call with the same payload would replace the first one's source, so payloads
        /// must differ.
        /// </summary>
        protected override Task<RemoteMethodResponse> Send(string payload) => (Calls[payload] = new()).Task;
    }
}
