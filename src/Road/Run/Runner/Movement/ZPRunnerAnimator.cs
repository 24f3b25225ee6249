namespace Zephyrine;

/// <summary>How long an idle clip takes to come and to go.</summary>
public sealed class AltIdleAnimSlots
{
    public CoreAnims AnimSlot;

    /// <summary>Seconds.</summary>
    public float BlendTimeToAnim = 0.5f,
        BlendBackToDefaultTime = 0.5f;
}

/// <summary>
/// Keeps a figure moving while it sleds: it sways between some idle clips and leans with the runner, below whatever it does
/// for a moment.
/// </summary>
public sealed class ZPRunnerAnimator : Component
{
    public float EnterBlendInTime = 0.1f,
        ActionBlendInTime = 0.1f,
        ActionBlendOutTime = 0.2f;
    const float IdleBlendTime = 0.5f;

    /// <summary>For idle clips that need another time than half a second.</summary>
    public List<AltIdleAnimSlots> AnimSlots = [];

    /// <summary>Seconds of the calm stance, and of any other idle clip, for a figure that comes back to calm in between.</summary>
    static readonly (float Least, float Most) _calm = (1, 2.5f),
        _play = (1.5f, 2.5f);

    /// <summary>Above the layer of the idle clips.</summary>
    const int ActionLayer = 1;
    static readonly CoreAnims[] _idleKinds = [CoreAnims.Default, CoreAnims.IdleAlt, CoreAnims.IdleAlt2, CoreAnims.IdleAlt3];

    readonly List<ClipState> _idles = [];
    AnimationPlayer? _player;
    RunnerBody _body = null!;
    readonly Queue<ClipState> _following = new();
    ClipState? _left,
        _right,
        _action;
    int _idle,
        _nextIdle;
    float _idleTime,
        _idlePlayTime;
    bool _rests;

    /// <summary>-1 leans fully left, 1 fully right.</summary>
    [Live]
    public float LeanAmount { get; set; }
    public bool IsPlaying => _player.IsAlive();

    /// <summary>The clips between which the figure sways now, the usual one first.</summary>
    public IReadOnlyList<ClipState> Idles => _idles;

    /// <summary>Begins to sled with the clips that the body has now, by its entrance or at once.</summary>
    /// <param name="rests">Comes back to the first idle clip after each of the others.</param>
    public void StartActivity(AnimationPlayer? player, RunnerBody body, StartStateType how, bool rests = false)
    {
        Stop();
        if (player.Live() is null)
            return;
        _player = player;
        _body = body;
        _rests = rests;
        (_left, _right) = (StateOf(CoreAnims.LeanLeft), StateOf(CoreAnims.LeanRight));
        foreach (var kind in _idleKinds)
            if (StateOf(kind) is { } idle)
                _idles.Add(idle);
        if (_idles.Count == 0)
        {
            Stop();
            return;
        }
        _idle = 0;
        _nextIdle = 0;
        _idleTime = 0;
        _idlePlayTime = _idles[0].Length * 2;
        if (how == StartStateType.Normal && StateOf(CoreAnims.Enter) is { } enter)
        {
            player!.CrossFade(enter.Name, EnterBlendInTime);
            (_action, enter.Layer) = (enter, ActionLayer);
        }
        else
            player!.Stop();
        Update();
    }

    ClipState? StateOf(CoreAnims movement) => _body.GetAnimClip(movement) is { } clip ? _player![clip.PlayedName] : null;

    /// <summary>Leaves the figure to whatever plays next.</summary>
    public void Stop()
    {
        foreach (var idle in _idles)
            idle.Enabled = false;
        if (_left is not null)
            _left.Enabled = false;
        if (_right is not null)
            _right.Enabled = false;
        if (_action is not null)
            _action.Layer = 0;
        _idles.Clear();
        _following.Clear();
        _player = null;
        _left = null;
        _right = null;
        _action = null;
    }

    /// <summary>Does something over the swaying, once.</summary>
    public void PlayAction(CoreAnims action) => PlayActionQueue(action);

    /// <summary>Does some things one after the other over the swaying, and holds a last one that loops until it is stopped.</summary>
    public void PlayActionQueue(params ReadOnlySpan<CoreAnims> actions)
    {
        if (!IsPlaying || actions.IsEmpty || StateOf(actions[0]) is not { } state)
            return;
        StopAction();
        if (_rests)
            (_nextIdle, _idleTime, _idlePlayTime) = (0, 0, Between(_calm));
        foreach (var action in actions[1..])
            if (StateOf(action) is { } later)
                _following.Enqueue(later);
        Begin(state);
    }

    void Begin(ClipState state)
    {
        _action = state;
        state.Layer = ActionLayer;
        _player!.Rewind(state.Name);
        _player.Blend(state.Name, 1, ActionBlendInTime);
    }

    public void StopAction()
    {
        _following.Clear();
        FadeAction();
    }

    void FadeAction()
    {
        if (_action is null)
            return;
        _player!.Blend(_action.Name, 0, ActionBlendOutTime);
        _action = null;
    }

    protected override void Update()
    {
        if (_player.Live() is null)
            return;
        if (_action is { Wrap: Wrap.Once } action && (action.Length - action.Time) / MathF.Max(action.Speed, 0.1f) < ActionBlendOutTime)
        {
            FadeAction();
            if (_following.TryDequeue(out var next))
                Begin(next);
        }
        CalcLoopWeights(out float upright, out float left, out float right);
        Weigh(_left, left);
        Weigh(_right, right);

        _idleTime += Time.Delta;
        if (_idleTime > _idlePlayTime)
        {
            (_idleTime, _idle) = (0, _nextIdle);
            if (_rests)
                (_nextIdle, _idlePlayTime) =
                    _idle > 0 || _idles.Count == 1 ? (0, Between(_calm)) : (World.Current.Random.Next(1, _idles.Count), Between(_play));
            else
            {
                _nextIdle = World.Current.Random.Next(_idles.Count);
                _idlePlayTime = _idles[_nextIdle].Length;
            }
        }
        // The list may name one clip several times, so that it comes more often.
        var (from, to) = (_idles[_idle], _idles[_nextIdle]);
        float into = to == from ? 1 : MathF.Min(1, _idleTime / TimeToNextIdle());
        foreach (var idle in _idles)
            Weigh(
                idle,
                idle == to ? upright * into
                    : idle == from ? upright * (1 - into)
                    : 0
            );
    }

    /// <summary>How strongly the figure sways upright and leans to each side; together 1.</summary>
    public void CalcLoopWeights(out float idle, out float left, out float right)
    {
        float lean = Math.Clamp(LeanAmount, -1, 1);
        idle = 1 - MathF.Abs(lean);
        left = MathF.Max(-lean, 0);
        right = MathF.Max(lean, 0);
    }

    float TimeToNextIdle()
    {
        bool comes = _nextIdle > 0;
        var state = _idles[comes ? _nextIdle : _idle];
        foreach (var slot in AnimSlots)
            if (StateOf(slot.AnimSlot) == state)
                return MathF.Max(comes ? slot.BlendTimeToAnim : slot.BlendBackToDefaultTime, Time.Delta);
        return IdleBlendTime;
    }

    static float Between((float Least, float Most) time) => float.Lerp(time.Least, time.Most, World.Current.Random.NextSingle());

    static void Weigh(ClipState? state, float weight)
    {
        if (state is null)
            return;
        (state.Enabled, state.Weight) = (weight > 0, weight);
    }
}
