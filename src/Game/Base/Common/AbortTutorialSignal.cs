namespace Oravine.Game.Base.Common;

/// <summary>Ends the tutorial whose id is the key, without counting it as completed. An event's tutorial goes by the event's id.</summary>
public sealed class AbortTutorialSignal : IdentitySignal<string>;
