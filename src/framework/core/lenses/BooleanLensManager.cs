namespace Kestra.Vantrel.Util.Lenses;

/// <summary>A lens without data: only its existence counts.</summary>
public class BooleanLens : Lens;

/// <summary>A lock, request or similar state that is on while at least one lens exists.</summary>
public class BooleanLensManager : LensManager<BooleanLens>;
