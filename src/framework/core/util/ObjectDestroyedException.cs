namespace Kestra.Vantrel.Util;

public class ObjectDestroyedException() : Exception("Collider was destroyed");
