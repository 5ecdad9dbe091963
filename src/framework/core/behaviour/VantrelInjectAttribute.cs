namespace Kestra.Vantrel;

/// <inheritdoc/>
public class VantrelInjectAttribute(object? id = null) : InjectAttribute(id);

/// <inheritdoc/>
public class VantrelInjectOptionalAttribute(object? id = null) : InjectOptionalAttribute(id);
