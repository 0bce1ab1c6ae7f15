namespace Oravine.Engine.Injection;

internal static class Names
{
    public static string Of(Type type)
    {
        if (!type.IsGenericType)
            return type.Name;

        var arguments = string.Join(", ", type.GetGenericArguments().Select(Of));
        return $"{type.Name.Split('`')[0]}<{arguments}>";
    }
}
