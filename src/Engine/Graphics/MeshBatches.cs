namespace Oravine.Engine.Graphics;

/// <summary>Gathers bodies that look alike, whatever the order in which they come, so that each kind is drawn at once.</summary>
internal sealed class MeshBatches
{
    private readonly Dictionary<MeshState, Bucket> _buckets = [];
    private readonly List<Bucket> _filled = [];
    private Bucket? _last;

    private sealed class Bucket(MeshState state)
    {
        public readonly MeshState State = state;
        public MeshInstance[] Instances = new MeshInstance[16];
        public int Count;
        public int IdleFrames;
    }

    public bool IsEmpty => _filled.Count == 0;

    public void Add(in MeshState state, in MeshInstance instance)
    {
        if (_last == null || _last.State != state)
        {
            if (!_buckets.TryGetValue(state, out _last))
                _buckets[state] = _last = new(state);
        }

        if (_last.Count == 0)
            _filled.Add(_last);
        if (_last.Count == _last.Instances.Length)
            Array.Resize(ref _last.Instances, _last.Count * 2);
        _last.Instances[_last.Count++] = instance;
    }

    public void Draw(IGraphicsDevice device)
    {
        foreach (var bucket in _filled)
        {
            device.Draw(bucket.State, bucket.Instances.AsSpan(0, bucket.Count));
            bucket.Count = 0;
            bucket.IdleFrames = 0;
        }

        _filled.Clear();
    }

    /// <summary>Lets go of meshes and textures that have not been drawn for some seconds.</summary>
    public void ForgetIdle()
    {
        _last = null;
        foreach (var (state, bucket) in _buckets)
        {
            if (++bucket.IdleFrames > 300)
                _buckets.Remove(state);
        }
    }
}
