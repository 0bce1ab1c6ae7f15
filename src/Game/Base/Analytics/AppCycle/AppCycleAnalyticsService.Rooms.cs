/*
 * Reports how rooms are viewed, painted and completed, and the return home from them. Views and
 * painting start from CreateOfRoom, which sets the keys they share, while completion sets the same
 * three keys itself. No state is kept, so each call stands alone.
 */
namespace Oravine.Game.Base.Analytics;

// Rooms that are painted.
public partial interface IAppCycleAnalyticsService
{
    /// <param name="duration">In seconds.</param>
    void SendOldRoomViewStat(int roomId, int roomOptionCount, float duration, int lotusSpend, int roomMoveCount);

    void SendOldRoomViewWithoutDurationStat(int roomId, int roomOptionCount, int lotusSpend, int roomMoveCount);

    void SendRoomPaintedStat(int roomId, int roomOptionCount, int lotusSpend, int roomMoveCount);

    /// <summary>
    /// The move count comes before the option count here, the other way round than in the methods
    /// above. Both are int, so the compiler does not notice when they are swapped.
    /// </summary>
    void SendRoomCompleteEvent(int roomId, int roomMoveCount, int roomOptionCount);

    void SendReturnHomeFromRoomButtonClicked();
}

public sealed partial class AppCycleAnalyticsService
{
    /// <summary>
    /// The seconds are multiplied by 1000, so 1.5 is sent as 1500 milliseconds.
    /// </summary>
    public void SendOldRoomViewStat(int roomId, int roomOptionCount, float duration, int lotusSpend, int roomMoveCount) =>
        CreateOfRoom("old_room_view", roomId, roomOptionCount, roomMoveCount)
            .AddParam("stage", 2)
            .AddParam("duration", duration * 1000)
            .AddParam("lotus_spend", lotusSpend)
            .Send();

    /// <summary>
    /// Uses the same event name and stage as SendOldRoomViewStat but leaves out the duration key
    /// instead of sending 0, so a view that was not timed cannot be taken for a very short one.
    /// </summary>
    public void SendOldRoomViewWithoutDurationStat(int roomId, int roomOptionCount, int lotusSpend, int roomMoveCount) =>
        CreateOfRoom("old_room_view", roomId, roomOptionCount, roomMoveCount).AddParam("stage", 2).AddParam("lotus_spend", lotusSpend).Send();

    public void SendRoomPaintedStat(int roomId, int roomOptionCount, int lotusSpend, int roomMoveCount) =>
        CreateOfRoom("room_painted", roomId, roomOptionCount, roomMoveCount).AddParam("lotus_spend", lotusSpend).Send();

    public void SendRoomCompleteEvent(int roomId, int roomMoveCount, int roomOptionCount) => CreateEvent("room_complete")
        .AddParam("move_count", roomMoveCount)
        .AddParam("home_id", roomId)
        .AddParam("possible_choices", roomOptionCount)
        .Send();

    public void SendReturnHomeFromRoomButtonClicked() => CreateEvent("return_to_home_screen_button_clicked").AddParam("source", "room_view").Send();

    /// <summary>
    /// The option count is sent as possible_choices and the room as home_id; the event comes back
    /// unsent for the caller to extend.
    /// </summary>
    private IAnalyticsEvent CreateOfRoom(string name, int roomId, int roomOptionCount, int roomMoveCount) =>
        CreateEvent(name).AddParam("home_id", roomId).AddParam("move_count", roomMoveCount).AddParam("possible_choices", roomOptionCount);
}
