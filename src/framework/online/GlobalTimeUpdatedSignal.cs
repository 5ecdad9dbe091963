namespace Vantrel.Online;

/// <summary>The server said what time it is.</summary>
public readonly record struct GlobalTimeUpdatedSignal(DateTime DateTime);
