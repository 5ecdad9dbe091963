namespace Vantrel.Online;

/// <summary>Fired when the server has reported its current time, in UTC.</summary>
public readonly record struct GlobalTimeUpdatedSignal(DateTime DateTime);
