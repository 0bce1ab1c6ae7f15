using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Foundation;

/// <summary>A link has been opened: its address.</summary>
public sealed class GenericPopupOpenUrlSignal : Signal<GenericPopupOpenUrlSignal.Payload>
{
    public readonly record struct Payload(string Url);
}
