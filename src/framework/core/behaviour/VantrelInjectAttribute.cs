namespace Kestra.Vantrel;

// Not used by the game: all types in this file.

/// <summary>The same as <see cref="InjectAttribute"/>, which new code should use.</summary>
public class VantrelInjectAttribute(object? id = null) : InjectAttribute(id);

/// <summary>The same as <see cref="InjectOptionalAttribute"/>, which new code should use.</summary>
public class VantrelInjectOptionalAttribute(object? id = null) : InjectOptionalAttribute(id);
