using Oravine.Game.Base.Configuration.States;

namespace Oravine.Game.Economy.Rewards.States;

/// <summary>The rooms that a player has furnished with lotus. No domain carries this record.</summary>
public sealed class RoomsStateData : State
{
    public int Progress;
    public List<RoomStateData> Rooms = [];
}

public sealed record RoomStateData(int Id, bool Claimed, List<RoomItemsStateData> Items);

public sealed record RoomItemsStateData(int Id, int Choice, bool Claimed);
