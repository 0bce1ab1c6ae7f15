using Oravine.Game.Base.Common;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.Merge.Tutorials;

/// <summary>The bingo game's wish for a tutorial: at its badge in the lobby, or inside its pop-up.</summary>
/// <param name="Finished">Called when an accepted tutorial has ended, in whatever way.</param>
public sealed record BingoMergeTutorialRequest(string EventId, IMiniGameLiveOpAssetController Assets, Action? Finished = null, bool IsLobby = false, int Priority = 0)
{
    public static readonly IReadOnlyList<string> StepIds = ["BingoMergeStep1", "BingoMergeStep2", "BingoMergeStep3"];
    public static readonly IReadOnlyList<string> AssetKeys = ["MergeBingoFTUE_Step_01", "MergeBingoFTUE_Step_02", "MergeBingoFTUE_Step_03"];
    public static readonly IReadOnlyList<string> LobbyStepIds = ["Bingo_Merge_FTUE_Lobby_Badge"];
    public static readonly IReadOnlyList<string> LobbyAssetKeys = ["MergeBingoFTUE_Lobby_Badge"];

    /// <summary>The answer, once the signal has been raised.</summary>
    public bool Accepted { get; set; }
}

public sealed class BingoMergeShowTutorialSignal : Signal<BingoMergeTutorialRequest>;

/// <summary>The pop-up of the event with this id has closed.</summary>
public sealed class BingoMergeCancelTutorialSignal : Signal<string>;

/// <summary>For the reports of the game whose event id is the key. The lobby's step is number 1.</summary>
public sealed class BingoMergeTutorialStepSignal : IdentitySignal<string, (string EventName, int Step)>;
