namespace Vell.Engine;

public sealed partial class Container
{
    /// <summary>The bindings for the same contract and identifier. Each level belongs to one context, the nearest first.</summary>
    sealed class Candidates
    {
        readonly List<List<Binding>> levels = [];

        /// <summary>The binding that is always chosen: the only one of the nearest context, if it has no condition.</summary>
        Binding? certain;

        public bool IsEmpty => levels.Count == 0;

        public void Add(List<Binding> level)
        {
            levels.Add(level);
            if (levels.Count == 1 && level.Count == 1 && level[0].Condition == null) certain = level[0];
        }

        public Binding? Choose(in Injection request)
        {
            // Tests the condition again, because it may have been added since.
            if (certain is { Condition: null }) return certain;
            foreach (var level in levels)
                if (Choose(level, request) is { } binding) return binding;
            return null;
        }

        static Binding? Choose(List<Binding> level, in Injection request)
        {
            Binding? best = null;
            bool isAmbiguous = false;
            foreach (var binding in level)
            {
                if (binding.Condition?.Invoke(request) == false) continue;
                // Bindings with a condition are preferred to those without.
                if (best == null || best.Condition == null && binding.Condition != null) (best, isAmbiguous) = (binding, false);
                else if (best.Condition == null || binding.Condition != null) isAmbiguous = true;
            }
            if (isAmbiguous)
                throw new ContainerException(
                    $"{request.Contract.Readable()} is bound more than once in '{best!.Owner.Name}'{DescribeReceiver(request)}. Remove a binding, or tell them apart with Id or When");
            return best;
        }
    }
}
