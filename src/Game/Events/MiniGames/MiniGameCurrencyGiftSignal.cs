using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.MiniGames;

/// <param name="Type">Which currency, such as "hammer".</param>
public sealed record MiniGameCurrencyGiftPayload(string Type, int Amount, bool UseQueue);

/// <summary>A gift of a mini-game's own currency.</summary>
public sealed class MiniGameCurrencyGiftSignal : Signal<MiniGameCurrencyGiftPayload>;
