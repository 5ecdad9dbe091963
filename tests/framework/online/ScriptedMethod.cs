using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

/// <summary>A remote method to whose calls the test responds, either with <see cref="Respond"/> or by a <see cref="Script"/>.</summary>
sealed class ScriptedMethod() : RemoteMethodBase("scripted")
{
    readonly List<TaskCompletionSource<RemoteMethodResponse>> calls = [];

    public List<string> Payloads { get; } = [];

    /// <summary>Returns the response to each call by the index of the call. Null if the test calls <see cref="Respond"/>.</summary>
    public Func<int, RemoteMethodResponse>? Script { get; set; }

    public static RemoteMethodResponse CreateResponse(string json) =>
        new() { StatusCode = 200, ResultString = json, ResultContainer = MutableDataContainer.JSONToMutableDataContainer(json)! };

    public void Respond(int call, string json) => calls[call].SetResult(CreateResponse(json));

    protected override async Task<RemoteMethodResponse> Send(string payload)
    {
        Payloads.Add(payload);
        calls.Add(new());
        int call = calls.Count - 1;
        if (Script == null) return await calls[call].Task;
        await Task.Yield();
        return Script(call);
    }
}
