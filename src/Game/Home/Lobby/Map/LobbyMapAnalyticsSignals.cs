using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Lobby.Map;

/// <summary>What one build of the strip showed.</summary>
/// <param name="LevelsUntilEoc">How many levels are left until the end of the content.</param>
public sealed record LobbyLoadAttemptAnalyticsPayload(
    bool IsEgtLobby, int LevelsUntilEoc, int ExpectedPreviewCount, int SuccessfulPreviewCount, int DefaultFallbackCount);

/// <summary>What one slot showed. Slots and levels count from 1 here.</summary>
public sealed record LevelPreviewRenderedAnalyticsPayload(
    int SlotIndex, int Level, LevelDifficulty LevelDifficulty, bool IsLoaded, LevelPreviewErrorReason ErrorReason);

public sealed class LobbyLoadAttemptAnalyticsSignal : Signal<LobbyLoadAttemptAnalyticsPayload>;

public sealed class LevelPreviewRenderedAnalyticsSignal : Signal<LevelPreviewRenderedAnalyticsPayload>;
