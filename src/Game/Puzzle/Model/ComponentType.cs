namespace Oravine.Game.Puzzle.Model;

/// <summary>Gives every concrete component type a small index, so that entities can look components up in an array.</summary>
internal static class ComponentType
{
    private static readonly Lock Gate = new();
    private static readonly Dictionary<Type, int> Indexes = [];

    public static int Of(Type type)
    {
        lock (Gate)
        {
            if (!Indexes.TryGetValue(type, out var index))
                Indexes[type] = index = Indexes.Count;
            return index;
        }
    }
}

internal static class ComponentType<T> where T : IComponent
{
    public static readonly int Index = ComponentType.Of(typeof(T));
}
