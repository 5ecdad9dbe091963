namespace Kestra.Vantrel.Util.Lenses;

/// <summary>A lens whose presence is all it says.</summary>
public class BooleanLens : Lens;

/// <summary>A lock, a request or a hold that is on while it has at least one lens.</summary>
public class BooleanLensManager : LensManager<BooleanLens>;
