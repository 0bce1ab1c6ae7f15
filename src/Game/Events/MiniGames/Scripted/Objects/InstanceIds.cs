using System.Runtime.CompilerServices;

namespace Oravine.Game.Events.MiniGames.Scripted.Objects;

/// <summary>A number for each thing of the engine, the same as long as it lives.</summary>
internal static class InstanceIds
{
    private static readonly ConditionalWeakTable<object, object> Known = [];
    private static int _last;

    public static int Of(object thing) => (int)Known.GetValue(thing, static _ => ++_last);
}
