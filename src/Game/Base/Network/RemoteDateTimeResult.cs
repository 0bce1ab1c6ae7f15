namespace Oravine.Game.Base.Network;

/// <summary>The time that the internet told, or the smallest date when nobody answered.</summary>
public readonly record struct RemoteDateTimeResult(DateTime DateTime, bool IsSuccessful);
