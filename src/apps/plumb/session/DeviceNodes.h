#pragma once

#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "apps/plumb/session/Descriptions.h"

namespace plumb {

enum class NodeType { Tarn, ZNetwork, OstraController, OstraCamera, Probe, RLMirelCamera = 6, MirelController };

// A place in the tree of devices. It owns what is below it; only the tree adds and removes.
class ZDeviceTreeNode {
 public:
  virtual ~ZDeviceTreeNode() = default;
  virtual NodeType GetNodeType() const = 0;

  ZDeviceTreeNode* GetParent() const { return m_parent; }

  // Those of one class, in the order in which they were attached.
  template <class Node = ZDeviceTreeNode>
  std::vector<Node*> GetChildren() const {
    std::vector<Node*> children;
    for (const auto& child : m_children) {
      if (auto* node = dynamic_cast<Node*>(child.get())) children.push_back(node);
    }
    return children;
  }

 private:
  friend class ZDeviceTree;

  ZDeviceTreeNode* m_parent = nullptr;
  std::vector<std::unique_ptr<ZDeviceTreeNode>> m_children;
};

template <NodeType type, class Text>
struct DescribedNode final : ZDeviceTreeNode {
  using Description = Text;

  explicit DescribedNode(Description text = {}) : description(std::move(text)) {}
  NodeType GetNodeType() const override { return type; }

  Description description;
};

using ZDeviceTreeTarnNode = DescribedNode<NodeType::Tarn, std::string>;  // the server's name and version
using ZDeviceTreeZNetworkNode = DescribedNode<NodeType::ZNetwork, std::monostate>;
using ZDeviceTreeOstraControllerNode = DescribedNode<NodeType::OstraController, OstraControllerDescription>;
using ZDeviceTreeOstraCameraNode = DescribedNode<NodeType::OstraCamera, OstraCameraDescription>;
using ZDeviceTreeOstraProbeNode = DescribedNode<NodeType::Probe, ProbeDescription>;
using ZDeviceTreeRLMirelCameraNode = DescribedNode<NodeType::RLMirelCamera, MirelCameraDescription>;
using ZDeviceTreeMirelControllerNode = DescribedNode<NodeType::MirelController, MirelControllerDescription>;

}  // namespace plumb
