namespace Zephyrine;

/// <summary>Whether a copy from a pool is switched before it is handed out.</summary>
public enum ChangeActiveState
{
    NoChange,
    SetActive,
    SetInactive,
}

/// <summary>Pools for tools that hand out copies themselves.</summary>
public static class SparePools
{
    extension(Pool pool)
    {
        /// <summary>A copy in the wanted state; null when the limit is reached.</summary>
        public SceneObject? RequestFromPool(Vector3 position, Quaternion rotation, ChangeActiveState state = ChangeActiveState.SetActive)
        {
            var item = pool.Spawn(position, rotation, activate: state == ChangeActiveState.SetActive);
            if (item is not null && state == ChangeActiveState.SetInactive)
                item.Active = false;
            return item;
        }

        public void ReturnAllInUseInstancesToPool()
        {
            foreach (var item in pool.Out.ToArray())
                pool.Despawn(item);
        }

        /// <summary>Whether an object is one of the pool's copies, resting or in use.</summary>
        public bool BelongsToPool(SceneObject item) => pool.Out.Contains(item) || pool.Ready.Contains(item);

        public bool CanSupportNewPoolInstance() => pool.Limit <= 0 || pool.Out.Count + pool.Ready.Count < pool.Limit;

        /// <summary>Names a copy after the number made so far, such as "Coin007".</summary>
        public void AppendSpawnCountToGameObjectName(SceneObject item) => item.Name += $"{pool.MadeCount:000}";
    }
}
