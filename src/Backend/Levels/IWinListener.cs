using System.Text.Json;

namespace Oravine.Backend.Levels;

/// <summary>A won attempt.</summary>
/// <param name="Progression">One of <see cref="Progressions"/>.</param>
/// <param name="Details">All that the game told, such as "metadata" and "features"; unchecked outside input.</param>
internal sealed record Win(string PlayerId, string AttemptId, string Progression, int LevelIndex, JsonElement Details);

/// <summary>A feature that hears of each won attempt once, in the transaction of its frame. If it throws, only its own changes are undone.</summary>
internal interface IWinListener : IService
{
    void OnWin(Win win);
}

/// <summary>A feature that hears of each attempt that was lost or given up, in the same way.</summary>
internal interface ILossListener : IService
{
    /// <summary>Whether a loss there counts; see <see cref="Progressions"/>.</summary>
    bool HearsOf(string progression) => true;

    void OnLoss(string playerId);
}
